import { featureOptions } from '@/core/featureOptions';

export interface LessonReviewOptions {
  /** Title of the lesson list. */
  title?: string;
  emptyText?: string;
  /**
   * Set to true if the app's server returns a class's subjects together with its lessons and has no lesson
   * recordings. The separate requests for subjects and recordings are then skipped.
   */
  isPlain?: boolean;
  /** Returns true if the user may write the reflection note; otherwise it is read-only. */
  writesNotes?: () => boolean;
  /** True if the tabs of a past lesson can also be changed by swiping. */
  swipesTabs?: boolean;
}

export const lessonReviewOptions = featureOptions<LessonReviewOptions>();
