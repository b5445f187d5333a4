import type { Screens } from '@/core/navigation';

const states = { 'main.incorrectExer': '/incorrectExer?sceneValue&scheduleType' } as const;

const screens: Screens<typeof states> = { 'main.incorrectExer': () => import('./WrongBookScreen.vue') };

/** The pupil's wrong answers, overall or in one task. */
export const wrongs = { states, screens };
