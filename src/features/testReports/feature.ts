import type { Screens } from '@/core/navigation';

const states = {
  'main.evaluation': '/evaluation',
  'main.assessmentReport': '/assessmentReport?answerExamID&scheduleID&type',
  'main.courseHistory': '/courseHistory',
} as const;

const screens: Screens<typeof states> = {
  'main.evaluation': () => import('./TestListScreen.vue'),
  'main.assessmentReport': () => import('./AssessmentReportScreen.vue'),
  'main.courseHistory': () => import('./AssessmentHistoryScreen.vue'),
};

/** The tests that a child has taken, and those of the review course. */
export const testReports = { states, screens, uncached: ['main.assessmentReport', 'main.courseHistory'] };
