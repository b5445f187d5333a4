import { featureOptions } from '@/core/featureOptions';
import type { Params } from '@/core/requests';

export interface FavouritesOptions {
  /** Returns extra request parameters that limit the list to this app's favourites; omit to list all. */
  filter?: () => Params;
}

export const favouritesOptions = featureOptions<FavouritesOptions>();
