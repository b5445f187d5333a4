import type { Screens } from '@/core/navigation';
import StartScreen from '@/features/account/entrance/StartScreen.vue';

const states = {
  init: '/init',
  selectLogin: '/selectLogin',
} as const;

const screens: Screens<typeof states> = {
  // Every start begins here: it comes with the app.
  init: async () => ({ default: StartScreen }),
  selectLogin: () => import('./ServerChooser.vue'),
};

export const start = { states, screens, uncached: ['selectLogin'] };
