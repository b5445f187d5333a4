import { usePrompt } from '@/core/prompt';
import { $camera } from '@/device/camera';
import { needsApp } from '@/device/needsApp';
import { $cameraGuide } from '@/ui/camera/cameraGuide';

/** The address of a photo sharp enough to be read; nothing when the pupil turned back. */
export const takePhoto = () => $camera.camera(
  { quality: 100, result: 'file', allowEdit: false, correctOrientation: true, targetWidth: 1500, targetHeight: 2000 },
  '用于拍摄答题卡',
);

/** The photo with which a sheet begins, once its user knows how to hold it. `explain` tells more before, and whether to go on. */
export async function takeFirstPhoto(feature: string, explain = async () => true) {
  if (await needsApp(feature) || !await explain() || !await $cameraGuide()) return undefined;
  return takePhoto().catch(() => void usePrompt().showTip('拍摄失败,请重新拍摄'));
}
