import { isIOS } from '@/core/native/environment';
import { useOverlays } from '@/core/overlays';
import type { ResultsOptions } from '@/features/school/testResults/options';
import { isMember } from './buyMembership';

/**
 * Offers the paid membership that unlocks the explanations of questions. It is not
 * offered on iOS, because the App Store's rules forbid it.
 */
export const helpMembership: ResultsOptions['help'] = {
  isOffered: () => !isMember() && !isIOS(),
  offer: () => useOverlays().open(() => import('./HelpOffer.vue')),
};
