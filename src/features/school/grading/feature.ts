import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import type { GivenScore } from './sendScore';

const states = {
  'main.teaHomeworkGrade': '/teaHomeworkGrade?classID&examID&scanExamID&itemId',
  'main.teaHomeworkGradeDetail':
    '/teaHomeworkGradeDetail?index&eids&numbers&examID&classID&scanExamID&assignmentItemID&gradedNumber&starts',
} as const;

const screens: Screens<typeof states> = {
  'main.teaHomeworkGrade': () => import('./QuestionListScreen.vue'),
  'main.teaHomeworkGradeDetail': () => import('./QuestionScreen.vue'),
};

registerSender('score', async (given: GivenScore) => (await import('./sendScore')).sendScore(given));

/** Screens on which a teacher scores a class's written answers to homework and scanned tests. */
export const grading = { states, screens };
