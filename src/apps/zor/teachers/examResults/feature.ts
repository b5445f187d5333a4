import type { Screens } from '@/core/navigation';

const states = {
  'main.teaExamSituation': '/teaExamSituation?id&examinationID&examID&avgScore&subjectID',
  'main.teaExamRate': '/teaExamRate?id&examID&classID',
  'main.teaExamReport': '/teaExamReport?examinationRecordID&id&subjectID&classID',
  'main.teaExamExerciseDetail': '/teaExamExerciseDetail?examinationRecordID&classID&exerciseIds&number',
} as const;

const screens: Screens<typeof states> = {
  'main.teaExamSituation': () => import('./SituationScreen.vue'),
  'main.teaExamRate': () => import('./RatesScreen.vue'),
  'main.teaExamReport': () => import('./ReportCardScreen.vue'),
  'main.teaExamExerciseDetail': () => import('./AnswersScreen.vue'),
};

/** Screens with the results of one exam subject, for the whole grade or one class. */
export const examResults = { states, screens };
