import { useOverlays } from '@/core/overlays';
import { localStorage } from '@/core/storage';

const key = 'cameraGuide';

/** Shows how to photograph a sheet, until the user wants no more of it. True when the camera is to start. */
export async function $cameraGuide(): Promise<boolean> {
  if (localStorage.get(key)) return true;
  const answer = await useOverlays().open<'once' | 'forever'>(() => import('./CameraGuide.vue'));
  if (answer === 'forever') localStorage.set(key, 1);
  return answer !== undefined;
}
