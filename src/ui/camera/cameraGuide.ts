import { useOverlays } from '@/core/overlays';
import { localStorage, lokiService } from '@/core/storage';

/**
 * Creates a function that shows how to photograph a sheet, unless the user has chosen
 * "不再提示". It resolves with true if the camera should start.
 */
const guide = (isKnown: () => boolean, keep: () => void) => async (): Promise<boolean> => {
  if (isKnown()) return true;
  const answer = await useOverlays().open(() => import('./CameraGuide.vue'));
  if (answer === 'forever') keep();
  return answer !== undefined;
};

/** Guide shown before photographing a sheet; dismissed once per device. */
export const $cameraGuide = guide(() => Number(localStorage.get('cameraGuide')) === 1, () => localStorage.set('cameraGuide', 1));
/** Guide shown before scanning answer cards; dismissed once per account. */
export const scanGuide = guide(() => Boolean(lokiService.getUserKey('scanGuide')), () => lokiService.setUserKey('scanGuide', 1));
