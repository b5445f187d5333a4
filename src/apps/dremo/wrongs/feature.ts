import type { Screens } from '@/core/navigation';

const states = { 'main.incorrectExer': '/incorrectExer' } as const;

const screens: Screens<typeof states> = { 'main.incorrectExer': () => import('./WrongBookScreen.vue') };

/** The pupil's wrong answers, by subject. */
export const wrongs = { states, screens };
