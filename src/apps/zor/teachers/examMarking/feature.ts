import type { Screens } from '@/core/navigation';

const states = {
  'main.teaExamCorrectRate': '/teaExamCorrectRate?id&submits&total&subject',
  'main.teaExamCorrect': '/teaExamCorrect?id&exerciseItemID&setTab',
  'main.teaExamBlur': '/teaExamBlur?id&exerciseID&index&hasData',
  'main.teaExamCorrectComplete': '/teaExamCorrectComplete?id&exerciseID&index',
} as const;

const marking = () => import('./MarkingScreen.vue');

const screens: Screens<typeof states> = {
  'main.teaExamCorrectRate': () => import('./TaskListScreen.vue'),
  'main.teaExamCorrect': marking,
  'main.teaExamBlur': marking,
  'main.teaExamCorrectComplete': marking,
};

/** Several teachers mark one subject of an exam, each a share of it. */
export const examMarking = { states, screens };
