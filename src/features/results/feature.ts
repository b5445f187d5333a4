import type { Screens } from '@/core/navigation';

const states = {
  'main.testResults':
    '/testResults?classID&assignmentItemID&uid&aeid&view&type&sceneID&examinationRecordID&isOpenEachLook&openStatus&hideAnswer',
  'main.testDetail':
    '/testDetail?classID&assignmentItemID&uid&aeid&index&subjectId&exerciseIds&sceneID&aqids&title&view&isOpenEachLook&itemIndex&examID&hideAnswer',
} as const;

const screens: Screens<typeof states> = {
  'main.testResults': () => import('./ResultScreen.vue'),
  'main.testDetail': () => import('./AnswersScreen.vue'),
};

export const results = { states, screens };
