import type { Screens } from '@/core/navigation';
import { resultsOptions, type ResultsOptions } from './options';

const states = {
  'main.testResults':
    '/testResults?classID&assignmentItemID&uid&aeid&view&type&title&sceneID&examinationRecordID&isOpenEachLook&openStatus&hideAnswer',
  'main.testDetail':
    '/testDetail?classID&assignmentItemID&uid&aeid&index&subjectId&exerciseIds&sceneID&aqids&title&view&isOpenEachLook&itemIndex&examID&hideAnswer',
} as const;

const screens: Screens<typeof states> = {
  'main.testResults': () => import('./ResultScreen.vue'),
  'main.testDetail': () => import('./AnswersScreen.vue'),
};

/** Screens for the result of an answered paper: the overview with its answer card, and each question with its answer. */
export function results(options: Partial<ResultsOptions> = {}) {
  resultsOptions.choose({ ...resultsOptions.chosen, ...options });
  return { states, screens };
}
