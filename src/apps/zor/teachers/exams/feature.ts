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

/** The school's exams for teachers, with the progress and next action of each subject. */
export const schoolExams = { states, screens };
