import { useOverlays } from '@/core/overlays';
import { lokiService } from '@/core/storage';

/** Shows how to hold a sheet, until the signed-in account wants no more of it; `name` tells the occasion. True when the camera is to start. */
const guideFor = (name: string) => async (): Promise<boolean> => {
  if (lokiService.getUserKey(name)) return true;
  const answer = await useOverlays().open<'once' | 'forever'>(() => import('./CameraGuide.vue'));
  if (answer === 'forever') lokiService.setUserKey(name, 1);
  return answer !== undefined;
};

/** Before a sheet is photographed. */
export const $cameraGuide = guideFor('cameraGuide');
/** Before answer cards are scanned. */
export const scanGuide = guideFor('scanGuide');
