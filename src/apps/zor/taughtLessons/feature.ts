import type { Screens } from '@/core/navigation';

const states = {
  'main.teaClassReview': '/teaClassReview',
  'main.teaClassReviewDetail': '/teaClassReviewDetail?teachingID&title&prepareID&prepareType',
} as const;

const screens: Screens<typeof states> = {
  'main.teaClassReview': () => import('./TaughtLessonsScreen.vue'),
  'main.teaClassReviewDetail': () => import('./TaughtLessonScreen.vue'),
};

/** Lessons that were held, as their teachers look back at them. */
export const taughtLessons = { states, screens };
