import type { Screens } from '@/core/navigation';

const states = {
  'main.teaHomeworkReportCard': '/teaHomeworkReportCard?from',
  'main.teaCorrectReportCard': '/teaCorrectReportCard',
  'main.teaClassReportCard': '/teaClassReportCard?teachingID&examID',
  'main.personTestResults': '/personTestResults?index',
  'main.personTestDetail': '/personTestDetail?index',
} as const;

const reportCard = () => import('./ReportCardScreen.vue');

const screens: Screens<typeof states> = {
  'main.teaHomeworkReportCard': reportCard,
  'main.teaCorrectReportCard': reportCard,
  'main.teaClassReportCard': reportCard,
  'main.personTestResults': () => import('./StudentSheetsScreen.vue'),
  'main.personTestDetail': () => import('./StudentAnswersScreen.vue'),
};

/** Teachers' screens for a class's papers: the report card and each student's answers. */
export const classReports = { states, screens };
