import type { Screens } from '@/core/navigation';

const states = {
  'main.teaCorrectRecord': '/teaCorrectRecord?classId',
  'main.teaCorrectSituation': '/teaCorrectSituation?itemId&classId&examId&title',
  'main.teaCorrectScoreRate': '/teaCorrectScoreRate?classId&examId&itemId',
  'main.teaCorrectDetail': '/teaCorrectDetail?classId&itemId&exerciseIds&number',
} as const;

const screens: Screens<typeof states> = {
  'main.teaCorrectRecord': () => import('./TestRecordsScreen.vue'),
  'main.teaCorrectSituation': () => import('./SituationScreen.vue'),
  'main.teaCorrectScoreRate': () => import('./RatesScreen.vue'),
  'main.teaCorrectDetail': () => import('./AnswersScreen.vue'),
};

/** Screens on which a teacher sees the class tests taken on scanned answer cards, and their results. */
export const testRecords = { states, screens };
