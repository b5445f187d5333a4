import type { ReviewCourseOptions } from '@/features/academy/reviewCourse/options';

/** Options of the review course for parents, who follow a child's progress. */
export const childCourse: ReviewCourseOptions = { comparedBy: 'beatUserRate' };
