/*
 * Declares one state with three address parameters and loads its screen on demand.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.stuWQDo': '/stuWQDo?ids&aeid&wrongID',
} as const;

const screens: Screens<typeof states> = {
  'main.stuWQDo': () => import('./SimilarPracticeScreen.vue'),
};

export const similarPractice = { states, screens };
