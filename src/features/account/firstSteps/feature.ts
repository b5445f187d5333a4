import type { Screens } from '@/core/navigation';

const states = {
  'single.regS': '/regS',
  'single.unComplete': '/unComplete',
} as const;

const screens: Screens<typeof states> = {
  'single.regS': () => import('./RegisteredScreen.vue'),
  'single.unComplete': () => import('./StageScreen.vue'),
};

/** What comes between a sign-in or a registration and home. */
export const firstSteps = { states, screens, uncached: ['single.unComplete'] };
