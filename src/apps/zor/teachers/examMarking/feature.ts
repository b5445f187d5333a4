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

/** Screens for marking an exam subject. The work is shared among several teachers. */
export const examMarking = { states, screens };
