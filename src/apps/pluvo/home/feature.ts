import type { Screens } from '@/core/navigation';

const states = {
  'main.home': '/home',
  'main.home.course': '/course',
} as const;

const screens: Screens<typeof states> = {
  'main.home': () => import('./HomeScreen.vue'),
};

export const home = { states, screens };
