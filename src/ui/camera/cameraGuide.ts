import { useOverlays } from '@/core/overlays';
import { localStorage, lokiService } from '@/core/storage';

/**
 * Returns a function that shows a guide to photographing a sheet of paper, unless the user has chosen "不再提示" (don't show again).
 * That function resolves with true if the camera should start.
 */
const guide = (isKnown: () => boolean, keep: () => void) => async (): Promise<boolean> => {
  if (isKnown()) return true;
  const answer = await useOverlays().open(() => import('./CameraGuide.vue'));
  if (answer === 'forever') keep();
  return answer !== undefined;
};

/** Shows the guide before a sheet of paper is photographed. The choice "不再提示" is stored per device. */
export const $cameraGuide = guide(() => Number(localStorage.get('cameraGuide')) === 1, () => localStorage.set('cameraGuide', 1));
/** Shows the guide before answer cards are scanned. The choice "不再提示" is stored per account. */
export const scanGuide = guide(() => Boolean(lokiService.getUserKey('scanGuide')), () => lokiService.setUserKey('scanGuide', 1));
