import type { Screens } from '@/core/navigation';

const states = {
  'main.assessmentReport': '/assessmentReport?answerExamID&scheduleID&type&view',
  'main.courseHistory': '/courseHistory',
} as const;

const screens: Screens<typeof states> = {
  'main.assessmentReport': () => import('./AssessmentReportScreen.vue'),
  'main.courseHistory': () => import('./AssessmentHistoryScreen.vue'),
};

/** What became of the tests that the review course begins and ends with. */
export const courseTests = { states, screens };

const listStates = { 'main.evaluation': '/evaluation' } as const;

const listScreens: Screens<typeof listStates> = { 'main.evaluation': () => import('./TestListScreen.vue') };

/** Where a parent finds what a child has taken. */
export const testList = { states: listStates, screens: listScreens };
