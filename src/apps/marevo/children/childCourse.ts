import type { ReviewCourseOptions } from '@/features/academy/reviewCourse/options';

/** Parents follow their children through the review course. */
export const childCourse: ReviewCourseOptions = { comparedBy: 'beatUserRate' };
