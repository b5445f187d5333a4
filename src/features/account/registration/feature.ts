import type { Screens } from '@/core/navigation';
import { registrationOptions, type RegistrationOptions } from './options';

const states = {
  'single.reg': '/reg',
  'single.reg1': '/reg1?type&account&utype',
  'single.regS': '/regS',
  'single.setInfo': '/setInfo',
} as const;

const screens: Screens<typeof states> = {
  'single.reg': () => import('./RegisterScreen.vue'),
  'single.reg1': () => import('./ProveAccountScreen.vue'),
  'single.regS': () => import('./RegisteredScreen.vue'),
  'single.setInfo': () => import('./FirstProfileScreen.vue'),
};

/** A pupil or teacher makes an account of their own, and tells what every account needs. */
export function registration(options: RegistrationOptions) {
  registrationOptions.choose(options);
  return { states, screens, uncached: ['single.setInfo'] };
}
