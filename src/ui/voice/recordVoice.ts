import { useOverlays } from '@/core/overlays';

/**
 * Records a spoken answer in a sheet. Resolves with undefined if it was cancelled,
 * too short or failed; the sheet shows any error itself.
 */
export const recordVoice = () => useOverlays().openSheet(() => import('./RecordSheet.vue'));
