import { useOverlays } from '@/core/overlays';
import { localStorage, lokiService } from '@/core/storage';

/** Shows how to hold a sheet, until somebody wants no more of it. True when the camera is to start. */
const guide = (isKnown: () => boolean, keep: () => void) => async (): Promise<boolean> => {
  if (isKnown()) return true;
  const answer = await useOverlays().open(() => import('./CameraGuide.vue'));
  if (answer === 'forever') keep();
  return answer !== undefined;
};

/** Before a sheet is photographed; whoever uses this phone has seen it. */
export const $cameraGuide = guide(() => Number(localStorage.get('cameraGuide')) === 1, () => localStorage.set('cameraGuide', 1));
/** Before answer cards are scanned; each account is asked. */
export const scanGuide = guide(() => Boolean(lokiService.getUserKey('scanGuide')), () => lokiService.setUserKey('scanGuide', 1));
