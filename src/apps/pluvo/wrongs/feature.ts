import type { Screens } from '@/core/navigation';

const states = { 'main.incorrectExer': '/incorrectExer' } as const;

const screens: Screens<typeof states> = { 'main.incorrectExer': () => import('./WrongRecordScreen.vue') };

/** What the pupil has answered wrongly in the course. */
export const wrongs = { states, screens };
