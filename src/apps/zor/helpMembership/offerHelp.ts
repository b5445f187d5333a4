import { isIOS } from '@/core/native/environment';
import { useOverlays } from '@/core/overlays';
import type { ResultsOptions } from '@/features/school/testResults/options';
import { isMember } from './buyMembership';

/** The membership that explains questions. Like all paid content it is not offered on iOS, where the store's rules forbid that. */
export const helpMembership: ResultsOptions['help'] = {
  isOffered: () => !isMember() && !isIOS(),
  offer: () => useOverlays().open(() => import('./HelpOffer.vue')),
};
