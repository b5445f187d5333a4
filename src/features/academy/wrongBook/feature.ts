import type { Screens } from '@/core/navigation';

const states = { 'main.wrongExer': '/wrongExer?title' } as const;

const screens: Screens<typeof states> = { 'main.wrongExer': () => import('./WrongExercisesScreen.vue') };

/** The selected child's wrong answers in the academy's courses. */
export const academyWrongs = { states, screens, uncached: ['main.wrongExer'] };
