import { featureOptions } from '@/core/featureOptions';

export interface SimilarOptions {
  /**
   * If true, written answers are self-scored, and answering the last question marks the wrong
   * question as reviewed. If false, only the reference answer is shown.
   */
  isScored: boolean;
}

export const similarOptions = featureOptions<SimilarOptions>();
