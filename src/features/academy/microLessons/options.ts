import { featureOptions } from '@/core/featureOptions';
import type { ScreenLoader } from '@/core/navigation';
import type { MicroLesson } from './api';

export interface MicroLessonsOptions {
  /**
   * Called when a lesson in a restricted list is tapped. Checks whether the user may watch it, then opens either the lesson or
   * another screen. If omitted, every lesson plays. `stage` is the list's school stage (primary, junior or senior).
   */
  open?: (lesson: MicroLesson, stage?: number) => unknown;
  /** Route that lists an author's lessons, if it differs from the default. */
  authorRoute?: string;
  /** Suffix after an author's name in lists. */
  authorNote?: string;
  historyTitle?: string;
  /** If true, lessons play automatically and resume when the user returns to the screen. */
  playsAtOnce?: boolean;
  /** If true, a second tap on the like button removes the like. */
  takesPraiseBack?: boolean;
  /** Loads a component with extra actions, shown below a lesson's counts. It gets the props `lesson` and `id`. */
  extras?: ScreenLoader;
}

export const microLessonsOptions = featureOptions<MicroLessonsOptions>();
