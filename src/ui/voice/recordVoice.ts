import { useOverlays } from '@/core/overlays';

/** Asks for a spoken answer; resolves with nothing when there is none to keep. The user has then been told why. */
export const recordVoice = () => useOverlays().openSheet(() => import('./RecordSheet.vue'));
