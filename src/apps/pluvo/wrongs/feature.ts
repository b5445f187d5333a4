import type { Screens } from '@/core/navigation';

const states = { 'main.incorrectExer': '/incorrectExer', 'main.wrongExer': '/wrongExer?sceneValue&scheduleType' } as const;

const screens: Screens<typeof states> = {
  'main.incorrectExer': () => import('./WrongRecordScreen.vue'),
  'main.wrongExer': () => import('./UnitWrongsScreen.vue'),
};

/** What the pupil has answered wrongly in the whole course, and in one unit of it. */
export const wrongs = { states, screens };
