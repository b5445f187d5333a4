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

/** The school's exams for its teachers: how far each subject is, and what there is to do in it. */
export const schoolExams = { states, screens };
