import type { Screens } from '@/core/navigation';

const states = {
  'single.login': '/login?reLogin',
  'single.unComplete': '/unComplete',
} as const;

const screens: Screens<typeof states> = {
  'single.login': () => import('./SignInScreen.vue'),
  'single.unComplete': () => import('./StageScreen.vue'),
};

export const signIn = { states, screens, uncached: ['single.login', 'single.unComplete'] };
