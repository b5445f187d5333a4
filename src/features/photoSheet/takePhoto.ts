import { $camera } from '@/device/camera';

/** The address of a photo sharp enough to be read; nothing when the pupil turned back. */
export const takePhoto = () => $camera.camera(
  { quality: 100, result: 'file', allowEdit: false, correctOrientation: true, targetWidth: 1500, targetHeight: 2000 },
  '用于拍摄答题卡',
);
