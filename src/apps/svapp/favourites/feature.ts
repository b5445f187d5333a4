import type { Screens } from '@/core/navigation';
import { favourites } from '@/features/academy/favourites/feature';
import { pupil } from '@/kits/pupil';

const mathematics = 2;
const shared = favourites({ filter: () => ({ schoolTypeID: pupil.record?.schoolTypeID, subjectID: mathematics }) });

const screens: Screens<typeof shared.states> = {
  ...shared.screens,
  'main.collectionDetail': () => import('./FavouritesPagerScreen.vue'),
};

/** The pupil's favourite questions, shown in a pager. */
export const ownFavourites = { states: shared.states, screens };
