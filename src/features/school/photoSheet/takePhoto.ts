import { usePrompt } from '@/core/prompt';
import { $camera } from '@/device/camera';
import { needsApp } from '@/device/needsApp';
import { $cameraGuide } from '@/ui/camera/cameraGuide';

/** Takes a photo at a resolution high enough for recognition. Resolves with its file URL, or undefined if the pupil cancels. */
export const takePhoto = () =>
  $camera.camera(
    { quality: 100, result: 'file', allowEdit: false, correctOrientation: true, targetWidth: 1500, targetHeight: 2000 },
    '用于拍摄答题卡',
  );

/**
 * Shows the camera guide, then takes the first photo of an answer sheet. The optional `explain`
 * shows extra instructions before the guide, and cancels by returning false.
 */
export async function takeFirstPhoto(feature: string, explain = async () => true) {
  if ((await needsApp(feature)) || !(await explain()) || !(await $cameraGuide())) return undefined;
  return takePhoto().catch(() => void usePrompt().showTip('拍摄失败,请重新拍摄'));
}
