import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';

/** Lets the user tell what is wrong with a question; `contentID` is the question's own. */
export const reportError = (contentID: ID) => useOverlays().openSheet(() => import('./ErrorReport.vue'), { contentID });
