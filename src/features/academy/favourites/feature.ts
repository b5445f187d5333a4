import type { Screens } from '@/core/navigation';
import { favouritesOptions, type FavouritesOptions } from './options';

const states = {
  'main.collections': '/collections',
  'main.collectionDetail': '/collectionDetail?id',
} as const;

const screens: Screens<typeof states> = {
  'main.collections': () => import('./FavouriteListScreen.vue'),
  'main.collectionDetail': () => import('./FavouriteScreen.vue'),
};

/** The pupil's favourite questions. */
export function favourites(options: FavouritesOptions = {}) {
  favouritesOptions.choose(options);
  return { states, screens };
}
