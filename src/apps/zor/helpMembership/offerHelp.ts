import { isIOS } from '@/core/native/environment';
import { useOverlays } from '@/core/overlays';
import type { ResultsOptions } from '@/features/school/testResults/options';
import { isMember } from './buyMembership';

/** The membership that explains questions. As all that is paid for, an iPhone's store forbids to offer it. */
export const helpMembership: ResultsOptions['help'] = {
  isOffered: () => !isMember() && !isIOS(),
  offer: () => useOverlays().open(() => import('./HelpOffer.vue')),
};
