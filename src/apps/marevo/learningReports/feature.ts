/*
 * Pairs the addresses of the report list and of a single report with their screens, which are
 * loaded on demand.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.learningRecord': '/learningRecord?uid',
  'main.learningRecordDetail': '/learningRecordDetail?id&begin&end&sid&reportType',
} as const;

const screens: Screens<typeof states> = {
  'main.learningRecord': () => import('./ReportListScreen.vue'),
  'main.learningRecordDetail': () => import('./ReportScreen.vue'),
};

export const learningReports = { states, screens };
