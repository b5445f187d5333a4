import { featureOptions } from '@/core/featureOptions';
import type { ScreenLoader } from '@/core/navigation';
import type { MicroLesson } from './api';

export interface MicroLessonsOptions {
  /** Decides whether a lesson may be watched, and leads on; absent: every lesson plays. `stage` is that of the list around it. */
  open?: (lesson: MicroLesson, stage?: number) => unknown;
  /** Lists an author's lessons, where that has a name of its own. */
  authorRoute?: string;
  /** Follows an author's name in lists. */
  authorNote?: string;
  historyTitle?: string;
  /** Lessons begin by themselves, and go on when the user comes back to them. */
  playsAtOnce?: boolean;
  /** A second tap on the thumb withdraws the praise. */
  takesPraiseBack?: boolean;
  /** Below the counts of a lesson: what else there is to do with it. It gets the `lesson` and its `id`. */
  extras?: ScreenLoader;
}

export const microLessonsOptions = featureOptions<MicroLessonsOptions>();
