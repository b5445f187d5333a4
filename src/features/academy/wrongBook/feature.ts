import type { Screens } from '@/core/navigation';

const states = { 'main.wrongExer': '/wrongExer?title' } as const;

const screens: Screens<typeof states> = { 'main.wrongExer': () => import('./WrongExercisesScreen.vue') };

/** Feature with the list of questions that the selected child got wrong in the academy's courses. */
export const academyWrongs = { states, screens, uncached: ['main.wrongExer'] };
