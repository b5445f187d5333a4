import { featureOptions } from '@/core/featureOptions';

export interface SimilarOptions {
  /**
   * If true, the pupil self-scores written answers, and the wrong question is marked as reviewed once all
   * its similar questions are answered. If false, only the reference answer is shown.
   */
  isScored: boolean;
}

export const similarOptions = featureOptions<SimilarOptions>();
