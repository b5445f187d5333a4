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

/** Quizzes on lessons, with the history of quizzes taken and lessons watched. */
export const quiz = { states, screens, uncached: ['main.doExam'] };
