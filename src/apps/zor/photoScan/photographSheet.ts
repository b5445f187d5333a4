import { useNavigation } from '@/core/navigation';
import { showFailure, type ID } from '@/core/requests';
import { needsApp } from '@/device/needsApp';
import { takePhoto } from '@/features/photoSheet/takePhoto';
import { $cameraGuide } from '@/ui/camera/cameraGuide';

/** Takes the first photo, and goes on to the screen for more. */
export async function photographSheet(sheet: { classId?: ID; itemId?: ID; examID?: ID; examTitle?: string }) {
  if (await needsApp('拍卷') || !await $cameraGuide()) return;
  try {
    const src = await takePhoto();
    if (src) await useNavigation().go('main.stuHomeworkCamera', { src, ...sheet });
  } catch (error) {
    showFailure(error);
  }
}
