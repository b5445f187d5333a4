/*
 * Routes for a list of lessons and for one lesson: the list takes query parameters, the detail
 * five path segments in fixed order.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.classReview': '/classReview?uid&schoolTypeID',
  'main.classReviewDetail': '/classReviewDetail/:uid/:teachingID/:title/:prepareID/:prepareType',
} as const;

const screens: Screens<typeof states> = {
  'main.classReview': () => import('./LessonListScreen.vue'),
  'main.classReviewDetail': () => import('./LessonScreen.vue'),
};

export const classReview = { states, screens };
