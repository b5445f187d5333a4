import type { Screens } from '@/core/navigation';
import { signInOptions, type SignInOptions } from './options';

const states = {
  'single.login': '/login?reLogin',
} as const;

const screens: Screens<typeof states> = {
  'single.login': () => import('./SignInScreen.vue'),
};

export function signIn(options: SignInOptions) {
  signInOptions.choose(options);
  return { states, screens, uncached: ['single.login'] };
}
