import type { Screens } from '@/core/navigation';
import { lessonReviewOptions, type LessonReviewOptions } from './options';

const states = {
  'main.classReview': '/classReview?uid&schoolTypeID',
  'main.classReviewDetail': '/classReviewDetail/:uid/:teachingID/:title/:prepareID/:prepareType',
} as const;

const screens: Screens<typeof states> = {
  'main.classReview': () => import('./LessonListScreen.vue'),
  'main.classReviewDetail': () => import('./LessonScreen.vue'),
};

/** Screens for reviewing the past lessons of a pupil's classes. */
export function lessonReview(options: LessonReviewOptions = {}) {
  lessonReviewOptions.choose(options);
  return { states, screens };
}
