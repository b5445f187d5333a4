import type { Screens } from '@/core/navigation';

const states = {
  'main.incorrectExer': '/incorrectExer',
  'main.wrongExer': '/wrongExer?sceneValue&scheduleType',
} as const;

const screens: Screens<typeof states> = {
  'main.incorrectExer': () => import('./WrongRecordScreen.vue'),
  'main.wrongExer': () => import('./UnitWrongsScreen.vue'),
};

/** The pupil's wrong answers, in the whole course or in one unit. */
export const wrongs = { states, screens };
