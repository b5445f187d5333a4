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

/** Feature for registration of a pupil's or teacher's own account. */
export function registration(options: RegistrationOptions) {
  registrationOptions.choose(options);
  return { states, screens };
}
