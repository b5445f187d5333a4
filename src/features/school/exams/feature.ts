import type { Screens } from '@/core/navigation';
import { examsOptions, type ExamsOptions } from './options';

const states = {
  'main.examList': '/examList?uid',
  'main.examResult': '/examResult?uid&id&title&classAvg&gradeAvg',
  'main.examDetail': '/examDetail?index',
} as const;

const screens: Screens<typeof states> = {
  'main.examList': () => import('./ExamListScreen.vue'),
  'main.examResult': () => import('./ExamReportScreen.vue'),
  'main.examDetail': () => import('./ExamQuestionsScreen.vue'),
};

/** The list of school exams and each subject's report. Each app supplies its own screen for a single exam, `main.examInfo`. */
export function exams(options: ExamsOptions = {}) {
  examsOptions.choose(options);
  return { states, screens };
}
