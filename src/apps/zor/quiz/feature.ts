import type { Screens } from '@/core/navigation';

const states = {
  'main.doExam': '/doExam?weikeId',
  'main.quizResult': '/examResult?aeid',
  'main.examResultDetail': '/examResultDetail?aqids&index',
  'main.examRecord': '/examRecord',
  'main.homework': '/homework',
} as const;

const screens: Screens<typeof states> = {
  'main.doExam': () => import('./QuizScreen.vue'),
  'main.quizResult': () => import('./ResultScreen.vue'),
  'main.examResultDetail': () => import('./AnswersScreen.vue'),
  'main.examRecord': () => import('./RecordsScreen.vue'),
  'main.homework': () => import('./LearningScreen.vue'),
};

/** What somebody has watched, and how much of it stayed. */
export const quiz = { states, screens, uncached: ['main.doExam'] };
