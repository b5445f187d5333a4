import { useOverlays } from '@/core/overlays';

/**
 * Opens a bottom sheet for recording a spoken answer. Resolves with the recording,
 * or with undefined if it was cancelled, too short or failed.
 * The caller needn't show an error.
 */
export const recordVoice = () => useOverlays().openSheet(() => import('./RecordSheet.vue'));
