import type { Screens } from '@/core/navigation';
import { testReportsOptions, type TestReportsOptions } from './options';

const states = {
  'main.studentReport': '/studentReport?answerExamID&type&view&subjectID&title&sceneID&sync&examID',
  'main.moreKnowLedge': '/moreKnowLedge?answerExamID&type&sync',
  'main.weakTag': '/weakTag?aeid&tag',
  'main.tagReport': '/tagReport?answerExamID&tagID&type',
  'main.knowledgeWeike': '/knowledgeWeike?aeid&tag',
} as const;

const screens: Screens<typeof states> = {
  'main.studentReport': () => import('./TestReportScreen.vue'),
  'main.moreKnowLedge': () => import('./PointsScreen.vue'),
  'main.weakTag': () => import('./WeakPointsScreen.vue'),
  'main.tagReport': () => import('./PracticeReportScreen.vue'),
  'main.knowledgeWeike': () => import('./LecturesScreen.vue'),
};

/** A paper's report, and the screens for what to practise next. */
export function paperReports(options: TestReportsOptions) {
  testReportsOptions.choose(options);
  return { states, screens };
}

const scanStates = { 'main.scanReport': '/scanReport?answerExamID&tagID&taskRecordID&view' } as const;

const scanScreens: Screens<typeof scanStates> = { 'main.scanReport': () => import('./ScanReportScreen.vue') };

/** Feature with the report screen for papers that pupils open by scanning a code in a printed book. */
export const scanReports = { states: scanStates, screens: scanScreens };
