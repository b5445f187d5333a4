import type { updateReply } from '@/device/update/offer';
import type { Reply, Routes } from '../types';

/** The app store: there is nothing newer than this app, unless a test says so. */
export const routes: Routes = {
  'shop/app/update': { for: 'nobody', answer: (): Reply<typeof updateReply> => ({ data: { apps: [] } }) },
};
