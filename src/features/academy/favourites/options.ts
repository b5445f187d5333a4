import { featureOptions } from '@/core/featureOptions';
import type { Params } from '@/core/requests';

export interface FavouritesOptions {
  /** Which favourites belong to the app; absent: all. */
  filter?: () => Params;
}

export const favouritesOptions = featureOptions<FavouritesOptions>();
