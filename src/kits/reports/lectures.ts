import type { ID } from '@/core/requests';
import { openResource } from '../resources';

/** A short video on one knowledge point. */
export interface Lecture {
  id?: ID;
  name: string;
  url: string;
  cover?: string;
  /** In seconds. */
  duration?: number;
  /** Undefined if watching isn't tracked. */
  isWatched?: boolean;
}

/** Plays a lecture. If the resource's `type` is given, the play is counted. */
export const playLecture = ({ id, name, url, duration }: Lecture, more: { type?: number } = {}) =>
  openResource({ id, title: name, url, duration, itype: 'video', isHideFavor: true, ...more });
