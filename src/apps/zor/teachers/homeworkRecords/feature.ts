import type { Screens } from '@/core/navigation';

const states = {
  'main.teaHomework': '/teaHomework',
  'main.teaHomeworkClass': '/teaHomeworkClass/:id/:date/:name',
  'main.teaHomeworkComplete': '/teaHomeworkComplete?assignmentID&classId&itemId&examID&title',
  'main.teaHomeworkSituation': '/teaHomeworkSituation?classId&itemId&examID&title&type&assignmentID',
  'main.teaHomeworkScoreRate': '/teaHomeworkScoreRate?classId&itemId&examID',
  'main.teaHomeworkDetail': '/teaHomeworkDetail?classId&itemId&exerciseIds&number',
} as const;

const screens: Screens<typeof states> = {
  'main.teaHomework': () => import('./PushRecordsScreen.vue'),
  'main.teaHomeworkClass': () => import('./ClassRecordScreen.vue'),
  'main.teaHomeworkComplete': () => import('./CompletionScreen.vue'),
  'main.teaHomeworkSituation': () => import('./SituationScreen.vue'),
  'main.teaHomeworkScoreRate': () => import('./RatesScreen.vue'),
  'main.teaHomeworkDetail': () => import('./AnswersScreen.vue'),
};

/** The homework that a teacher has assigned, and its results. */
export const homeworkRecords = { states, screens };
