import type { Screens } from '@/core/navigation';
import { firstProfileOptions, type FirstProfileOptions } from './options';

const states = { 'single.setInfo': '/setInfo' } as const;

const screens: Screens<typeof states> = { 'single.setInfo': () => import('./FirstProfileScreen.vue') };

/** A new pupil or teacher tells what the app needs to know; `placeByProfile` leads here. */
export function firstProfile(options: FirstProfileOptions = {}) {
  firstProfileOptions.choose(options);
  return { states, screens, uncached: ['single.setInfo'] };
}
