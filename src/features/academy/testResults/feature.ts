import type { Screens } from '@/core/navigation';

const states = {
  'main.assessmentReport': '/assessmentReport?answerExamID&scheduleID&type&view',
  'main.courseHistory': '/courseHistory',
} as const;

const screens: Screens<typeof states> = {
  'main.assessmentReport': () => import('./AssessmentReportScreen.vue'),
  'main.courseHistory': () => import('./AssessmentHistoryScreen.vue'),
};

/** Reports of the review course's first and final tests. */
export const courseTests = { states, screens };

const listStates = { 'main.evaluation': '/evaluation' } as const;

const listScreens: Screens<typeof listStates> = { 'main.evaluation': () => import('./TestListScreen.vue') };

/** The parents' list of the tests that the child has taken. */
export const testList = { states: listStates, screens: listScreens };
