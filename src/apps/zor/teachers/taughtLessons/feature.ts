import type { Screens } from '@/core/navigation';

const states = {
  'main.teaClassReview': '/teaClassReview',
  'main.teaClassReviewDetail': '/teaClassReviewDetail?teachingID&title&prepareID&prepareType',
  'main.teaClassSituation': '/teaClassSituation?title&teachingID&examID',
  'main.teaClassScoreRate': '/teaClassScoreRate?teachingID&examID',
  'main.teaClassAnswerDetail': '/teaClassAnswerDetail?teachingID&examID&number&itemIDs',
  'main.teaClassExploreDetail': '/teaClassExploreDetail?title&teachingID&answerMode&prepareItemID&exerciseID',
} as const;

const screens: Screens<typeof states> = {
  'main.teaClassReview': () => import('./TaughtLessonsScreen.vue'),
  'main.teaClassReviewDetail': () => import('./TaughtLessonScreen.vue'),
  'main.teaClassSituation': () => import('./PracticeScreen.vue'),
  'main.teaClassScoreRate': () => import('./PracticeRatesScreen.vue'),
  'main.teaClassAnswerDetail': () => import('./PracticeAnswersScreen.vue'),
  'main.teaClassExploreDetail': () => import('./QuestionAnswersScreen.vue'),
};

/** Teachers' review of past lessons. */
export const taughtLessons = { states, screens };
