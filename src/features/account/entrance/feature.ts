import type { Screens } from '@/core/navigation';
import HandOffScreen from './HandOffScreen.vue';
import StartScreen from './StartScreen.vue';

const states = {
  init: '/init',
  outsideLogin: '/outsideLogin',
} as const;

const screens: Screens<typeof states> = {
  // Every start begins at one of these screens, so they are bundled with the app instead of lazy-loaded.
  init: async () => ({ default: StartScreen }),
  outsideLogin: async () => ({ default: HandOffScreen }),
};

/** Entry screens of a sub-app: one for starting on its own, one for being opened by the main app with a session. */
export const entrance = { states, screens, uncached: ['init', 'outsideLogin'] };
