import type { Screens } from '@/core/navigation';

const states = {
  'main.evaluation': '/evaluation',
  'main.studentReport': '/studentReport?answerExamID&type&view',
  'main.assessmentReport': '/assessmentReport?answerExamID&scheduleID&type',
  'main.courseHistory': '/courseHistory',
  'main.moreKnowLedge': '/moreKnowLedge?answerExamID&type',
  'main.weakTag': '/weakTag?aeid&tag',
  'main.tagReport': '/tagReport?answerExamID&tagID',
  'main.knowledgeWeike': '/knowledgeWeike?aeid&tag',
} as const;

const screens: Screens<typeof states> = {
  'main.evaluation': () => import('./TestListScreen.vue'),
  'main.studentReport': () => import('./TestReportScreen.vue'),
  'main.assessmentReport': () => import('./AssessmentReportScreen.vue'),
  'main.courseHistory': () => import('./AssessmentHistoryScreen.vue'),
  'main.moreKnowLedge': () => import('./PointsScreen.vue'),
  'main.weakTag': () => import('./WeakPointsScreen.vue'),
  'main.tagReport': () => import('./PracticeReportScreen.vue'),
  'main.knowledgeWeike': () => import('./LecturesScreen.vue'),
};

const uncached = ['main.studentReport', 'main.assessmentReport', 'main.courseHistory', 'main.weakTag'];

export const testReports = { states, screens, uncached };
