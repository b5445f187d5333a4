import { featureOptions } from '@/core/featureOptions';

export interface LessonReviewOptions {
  /** What the list of lessons is called. */
  title?: string;
  emptyText?: string;
  /** The platform names a class's subjects with its lessons, and has no recordings of them. */
  isPlain?: boolean;
  /** Who looks back writes down what came of it; others read that. */
  writesNotes?: () => boolean;
}

export const lessonReviewOptions = featureOptions<LessonReviewOptions>();
