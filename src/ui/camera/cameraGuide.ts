import { useOverlays } from '@/core/overlays';
import { localStorage, lokiService } from '@/core/storage';

/** Shows how to hold a sheet, until the user wants no more of it. True when the camera is to start. */
async function guide(isOff: boolean, turnOff: () => void): Promise<boolean> {
  if (isOff) return true;
  const answer = await useOverlays().open<'once' | 'forever'>(() => import('./CameraGuide.vue'));
  if (answer === 'forever') turnOff();
  return answer !== undefined;
}

/** Before a photo is taken; turned off for the whole phone. */
export const $cameraGuide = () => guide(Boolean(localStorage.get('cameraGuide')), () => localStorage.set('cameraGuide', 1));

/** Before answer cards are scanned; turned off for the signed-in account. */
export const scanGuide = () => guide(Boolean(lokiService.getUserKey('scanGuide')), () => lokiService.setUserKey('scanGuide', 1));
