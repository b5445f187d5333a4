import { featureOptions } from '@/core/featureOptions';

export interface SimilarOptions {
  /** Written answers are scored, and the last one ticks the wrong question off. Otherwise the reference answer is all that follows. */
  isScored: boolean;
}

export const similarOptions = featureOptions<SimilarOptions>();
