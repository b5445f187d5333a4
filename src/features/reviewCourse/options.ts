import { featureOptions } from '@/core/featureOptions';

export interface ReviewCourseOptions {
  /** What results are compared with: the share of users that did worse, or the place among all. */
  comparedBy: 'beatUserRate' | 'siteRank';
}

export const reviewCourseOptions = featureOptions<ReviewCourseOptions>();
