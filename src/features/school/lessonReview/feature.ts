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

/** The lessons that a pupil's classes had, to look back at. */
export function lessonReview(options: LessonReviewOptions = {}) {
  lessonReviewOptions.choose(options);
  return { states, screens };
}
