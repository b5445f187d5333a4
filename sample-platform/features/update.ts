import type { updateReply } from '@/device/update/offer';
import type { Reply, Routes } from '../types';

/** The app store's update check. It reports no update, unless a test overrides the reply. */
export const routes: Routes = {
  'shop/app/update': { for: 'nobody', answer: (): Reply<typeof updateReply> => ({ data: { apps: [] } }) },
};
