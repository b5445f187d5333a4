import type { Screens } from '@/core/navigation';
import { signInOptions, type SignInOptions } from './options';

const states = {
  'single.login': '/login?reLogin',
  'single.unComplete': '/unComplete',
} as const;

const screens: Screens<typeof states> = {
  'single.login': () => import('./SignInScreen.vue'),
  'single.unComplete': () => import('./StageScreen.vue'),
};

export function signIn(options: SignInOptions = {}) {
  signInOptions.choose(options);
  return { states, screens, uncached: ['single.login', 'single.unComplete'] };
}
