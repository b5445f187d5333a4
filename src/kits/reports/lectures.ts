import type { ID } from '@/core/requests';
import { openResource } from '../resources';

/** A short video on one knowledge point. */
export interface Lecture {
  id?: ID;
  name: string;
  url: string;
  cover?: string;
  /** Length of the video, in seconds. */
  duration?: number;
  /** True if the pupil has watched the video; undefined if that isn't tracked. */
  isWatched?: boolean;
}

/** Plays a lecture. Pass the resource's `type` in `more` to let the platform count the play, in apps that count plays. */
export const playLecture = ({ id, name, url, duration }: Lecture, more: { type?: number } = {}) =>
  openResource({ id, title: name, url, duration, itype: 'video', isHideFavor: true, ...more });
