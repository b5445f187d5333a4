import type { ReviewCourseOptions } from '@/features/academy/reviewCourse/options';

/** Marevo's options for the review course, in which a parent follows a child's progress. */
export const childCourse: ReviewCourseOptions = { comparedBy: 'beatUserRate' };
