import { useOverlays } from '@/core/overlays';
import { useAppProfile } from '@/core/profile';
import { localStorage, lokiService } from '@/core/storage';

const ofAccount = { get: (key: string): unknown => lokiService.getUserKey(key), set: lokiService.setUserKey };

/**
 * Returns a function that shows a guide to photographing a sheet of paper, unless the user has chosen "不再提示" (don't show again).
 * That function resolves with true if the camera should start. The choice is kept under `key` in `store()`.
 */
const guide = (key: string, store: () => typeof ofAccount) => async (): Promise<boolean> => {
  if (Number(store().get(key)) === 1) return true;
  const answer = await useOverlays().open(() => import('./CameraGuide.vue'));
  if (answer === 'forever') store().set(key, 1);
  return answer !== undefined;
};

/** Shows the guide before a sheet of paper is photographed. The choice "不再提示" is stored per device, in some apps per account. */
export const $cameraGuide = guide('cameraGuide', () => (useAppProfile().hasGuidePerAccount ? ofAccount : localStorage));
/** Shows the guide before answer cards are scanned. The choice "不再提示" is stored per account. */
export const scanGuide = guide('scanGuide', () => ofAccount);
