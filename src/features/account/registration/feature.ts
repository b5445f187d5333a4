import type { Screens } from '@/core/navigation';
import { registrationOptions, type RegistrationOptions } from './options';

const states = {
  'single.reg': '/reg',
  'single.reg1': '/reg1?type&account&utype',
} as const;

const screens: Screens<typeof states> = {
  'single.reg': () => import('./RegisterScreen.vue'),
  'single.reg1': () => import('./ProveAccountScreen.vue'),
};

/** A pupil or teacher makes an account of their own. */
export function registration(options: RegistrationOptions) {
  registrationOptions.choose(options);
  return { states, screens };
}
