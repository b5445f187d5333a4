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

/**
 * Feature for a sub-app's two entry screens: `init` when it starts on its own, and
 * `outsideLogin` when the main app opens it with a session.
 */
export const entrance = { states, screens, uncached: ['init', 'outsideLogin'] };
