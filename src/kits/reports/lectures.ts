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

/** With the `type` of a listed resource the play is counted. */
export const playLecture = ({ id, name, url, duration }: Lecture, more: { type?: number } = {}) =>
  openResource({ id, title: name, url, duration, itype: 'video', isHideFavor: true, ...more });
