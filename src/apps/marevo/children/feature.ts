import type { Screens } from '@/core/navigation';

const states = {
  'main.setChild': '/setChild',
  'main.childInfo': '/childInfo?uid',
  'main.perfectChildStep1': '/perfectChildStep1',
  'main.perfectChildStep2': '/perfectChildStep2?sex&name&gradeID&areaID&peopleSub',
  'main.activateCloud': '/activateCloud?uid',
} as const;

const screens: Screens<typeof states> = {
  'main.setChild': () => import('./ChildListScreen.vue'),
  'main.childInfo': () => import('./ChildScreen.vue'),
  'main.perfectChildStep1': () => import('./CompleteChildScreen.vue'),
  'main.perfectChildStep2': () => import('./CompletePhoneScreen.vue'),
  'main.activateCloud': () => import('./LearningSpaceScreen.vue'),
};

export const children = {
  states,
  screens,
  uncached: ['main.perfectChildStep1'],
  followsPupil: ['main.setChild', 'main.childInfo', 'main.activateCloud'],
};
