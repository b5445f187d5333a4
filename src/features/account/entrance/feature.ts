import type { Screens } from '@/core/navigation';
import HandOffScreen from './HandOffScreen.vue';
import StartScreen from './StartScreen.vue';

const states = {
  init: '/init',
  outsideLogin: '/outsideLogin',
} as const;

const screens: Screens<typeof states> = {
  // Every start begins at one of them: they come with the app.
  init: async () => ({ default: StartScreen }),
  outsideLogin: async () => ({ default: HandOffScreen }),
};

/** How a sub-app is entered: by itself, or by the main app with a session. */
export const entrance = { states, screens, uncached: ['init', 'outsideLogin'] };
