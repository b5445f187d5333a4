import type { Screens } from '@/core/navigation';

const states = {
  'main.unitAnswerDo': '/unitAnswerDo?tagID',
  'main.unitTestSelf': '/unitTestSelf?aeid&teachCourseRecordID',
  'main.unitTestDetail': '/unitTestDetail?aeid&index&exerciseIds&aqids&title&teachCourseRecordID&examID',
  'main.unitTestResults': '/unitTestResults?aeid&view&type',
  'main.unitReport': '/unitReport?answerExamID',
} as const;

const screens: Screens<typeof states> = {
  'main.unitAnswerDo': () => import('./UnitScreen.vue'),
  'main.unitTestSelf': () => import('./UnitScoringScreen.vue'),
  'main.unitTestDetail': () => import('./UnitAnswersScreen.vue'),
  'main.unitTestResults': () => import('./UnitCardScreen.vue'),
  'main.unitReport': () => import('./UnitReportScreen.vue'),
};

/** The timed paper at the end of a textbook course's chapter, and its results. */
export const unitChallenge = { states, screens, uncached: ['main.unitAnswerDo'] };
