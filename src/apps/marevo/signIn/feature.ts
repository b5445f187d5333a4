import type { Screens } from '@/core/navigation';

const states = {
  'single.login': '/login?reLogin&ssk&phone',
  'single.phoneLogin': '/phoneLogin?type&wxInfo&phone',
  'single.reg': '/reg',
} as const;

const screens: Screens<typeof states> = {
  'single.login': () => import('./SignInScreen.vue'),
  'single.phoneLogin': () => import('./PhoneCodeScreen.vue'),
  'single.reg': () => import('./RegisterScreen.vue'),
};

export const signIn = { states, screens, uncached: ['single.phoneLogin'] };
