/*
 * Declares four exam routes in two tables under the same names: one holds the URL patterns, the
 * other the functions that import each screen when called.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.examList': '/examList?uid',
  'main.examInfo': '/examInfo?uid&title&examinationID&status',
  'main.examResult': '/examResult?uid&id&title&classAvg&gradeAvg',
  'main.examDetail': '/examDetail?index',
} as const;

const screens: Screens<typeof states> = {
  'main.examList': () => import('./ExamListScreen.vue'),
  'main.examInfo': () => import('./ExamScreen.vue'),
  'main.examResult': () => import('./ExamReportScreen.vue'),
  'main.examDetail': () => import('./ExamQuestionsScreen.vue'),
};

export const exams = { states, screens };
