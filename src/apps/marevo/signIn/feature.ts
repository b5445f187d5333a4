import type { Screens } from '@/core/navigation';
import SignInScreen from './SignInScreen.vue';

const states = {
  'single.login': '/login?reLogin&ssk&phone',
  'single.phoneLogin': '/phoneLogin?type&wxInfo&phone',
  'single.reg': '/reg',
} as const;

const screens: Screens<typeof states> = {
  // Not loaded lazily, because most first visits need this screen.
  'single.login': async () => ({ default: SignInScreen }),
  'single.phoneLogin': () => import('./PhoneCodeScreen.vue'),
  'single.reg': () => import('./RegisterScreen.vue'),
};

export const signIn = { states, screens, uncached: ['single.phoneLogin'] };
