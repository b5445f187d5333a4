import type { Screens } from '@/core/navigation';

const states = {
  'single.regS': '/regS',
  'single.unComplete': '/unComplete',
} as const;

const screens: Screens<typeof states> = {
  'single.regS': () => import('./RegisteredScreen.vue'),
  'single.unComplete': () => import('./StageScreen.vue'),
};

/** Feature for the screens between sign-in or registration and the home screen. */
export const firstSteps = { states, screens, uncached: ['single.unComplete'] };
