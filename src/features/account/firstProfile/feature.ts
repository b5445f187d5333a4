import type { Screens } from '@/core/navigation';
import { firstProfileOptions, type FirstProfileOptions } from './options';

const states = { 'single.setInfo': '/setInfo' } as const;

const screens: Screens<typeof states> = { 'single.setInfo': () => import('./FirstProfileScreen.vue') };

/**
 * Feature for the form in which a new pupil or teacher completes their profile. Users
 * are sent there if the sign-in's option `place` finds the profile incomplete.
 */
export function firstProfile(options: FirstProfileOptions = {}) {
  firstProfileOptions.choose(options);
  return { states, screens, uncached: ['single.setInfo'] };
}
