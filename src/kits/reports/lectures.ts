import type { ID } from '@/core/requests';
import { openResource } from '../resources';

/** A short video on one point. */
export interface Lecture {
  id?: ID;
  name: string;
  url: string;
  cover?: string;
  /** In seconds. */
  duration?: number;
  /** Absent where nobody keeps count. */
  isWatched?: boolean;
}

export const playLecture = ({ id, name, url, duration }: Lecture) =>
  openResource({ id, title: name, url, duration, itype: 'video', isHideFavor: true });
