import type { Screens } from '@/core/navigation';

const states = {
  'main.teaExamList': '/teaExamList',
  'main.teaExamInfo': '/teaExamInfo?title&examinationID&msg',
  'main.teaExamSubmit': '/teaExamSubmit?id',
} as const;

const screens: Screens<typeof states> = {
  'main.teaExamList': () => import('./ExamListScreen.vue'),
  'main.teaExamInfo': () => import('./ExamScreen.vue'),
  'main.teaExamSubmit': () => import('./MissingScreen.vue'),
};

/** Screens on which teachers see the school's exams and the progress of each exam subject. */
export const schoolExams = { states, screens };
