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

/** Tests on paper whose answer cards a teacher has scanned. */
export const testRecords = { states, screens };
