import type { Screens } from '@/core/navigation';

const states = { 'main.incorrectExer': '/incorrectExer?sceneValue&scheduleType' } as const;

const screens: Screens<typeof states> = { 'main.incorrectExer': () => import('./WrongBookScreen.vue') };

/** The screen that lists the pupil's wrongly answered questions, of all chapters or of one. */
export const wrongs = { states, screens };
