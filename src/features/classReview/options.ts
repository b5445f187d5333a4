import { featureOptions } from '@/core/featureOptions';

export interface ClassReviewOptions {
  /** What the list of lessons is called. */
  title?: string;
  emptyText?: string;
  /** Who looks back writes down what came of it; others read that. */
  writesNotes?: () => boolean;
}

export const classReviewOptions = featureOptions<ClassReviewOptions>();
