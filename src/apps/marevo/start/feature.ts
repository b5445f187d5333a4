import { choosesServerProfile } from '@/core/config/appConf';
import type { Screens } from '@/core/navigation';
import StartScreen from '@/features/account/entrance/StartScreen.vue';

const states = {
  init: '/init',
  selectLogin: '/selectLogin',
} as const;

const screens: Screens<typeof states> = {
  // Not loaded lazily, because every start needs this screen.
  init: async () => ({ default: StartScreen }),
  selectLogin: () => import('./ServerChooser.vue'),
};

export const start = {
  states,
  screens,
  uncached: ['selectLogin'],
  /** Only a test build may change its servers. */
  admits: (state: string) => state !== 'selectLogin' || choosesServerProfile(),
};
