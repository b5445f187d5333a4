import type { Screens } from '@/core/navigation';

const states = {
  'main.teaHomeworkGrade': '/teaHomeworkGrade?classID&examID&scanExamID&itemId',
  'main.teaHomeworkGradeDetail': '/teaHomeworkGradeDetail?index&eids&numbers&examID&classID&scanExamID&assignmentItemID&gradedNumber&starts',
} as const;

const screens: Screens<typeof states> = {
  'main.teaHomeworkGrade': () => import('./QuestionListScreen.vue'),
  'main.teaHomeworkGradeDetail': () => import('./QuestionScreen.vue'),
};

/** Scoring what a class has written, for homework and scanned tests. */
export const grading = { states, screens };
