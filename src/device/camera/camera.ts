import { hasNative } from '@/core/native/channel';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { $androidPermission } from '../permissions';
import { scannerPlugin } from '../plugins/scannerPlugin';
import { chooseFiles, readCode, readPicture, type PictureSize } from './browserFiles';
import { getPicture, type CameraOptions, type PictureSource } from './picture';

const defaults: Required<CameraOptions> = {
  quality: 100,
  result: 'data',
  targetWidth: 140,
  targetHeight: 140,
  allowEdit: true,
  correctOrientation: false,
  saveToPhotoAlbum: false,
};

const failure = (msg: string) => (error: unknown) => {
  console.warn(error);
  throw new RequestFailure('reply', { msg });
};

async function choosePicture(source: PictureSource, { quality, ...size }: PictureSize & { quality: number }) {
  const [file] = await chooseFiles({ accept: 'image/*', capture: source === 'camera' });
  if (!file) return undefined;
  // Slow phones take seconds to read a large photo. If the user sent the form meanwhile, the photo would be missing.
  return usePrompt()
    .loading.during(readPicture(file, quality, size))
    .catch(failure('获取图片失败'));
}

const isBrowser = () => !hasNative('CameraPlugin');
const { checkPermissionWithFun, camera_permission_info, album_permission_info, storage_permission_info } =
  $androidPermission;

/**
 * Takes photos, picks images from the album and scans QR codes.
 * The methods resolve with undefined if the user cancels or denies the
 * permission. Other failures reject with a message for the user.
 * `reason` is the text shown to the user while Android asks for the permission.
 */
export const $camera = {
  /** Takes a photo. Resolves with a data URL, or with a file URL if `result` is 'file' (in browsers always a data URL). */
  async camera(options: CameraOptions = {}, reason?: string): Promise<string | undefined> {
    const wanted = { ...defaults, ...options };
    if (isBrowser()) return choosePicture('camera', wanted);
    return checkPermissionWithFun(
      async () =>
        checkPermissionWithFun(
          () => getPicture('camera', wanted).catch(failure('获取图片失败')),
          storage_permission_info,
          await $androidPermission.getPhotoSavePermission(),
          '用于保存图片到本机',
        ),
      camera_permission_info,
      undefined,
      reason,
    );
  },

  /** Picks a picture from the album. */
  async imagePick(options: CameraOptions = {}, reason?: string): Promise<string | undefined> {
    const wanted = { ...defaults, ...options };
    if (isBrowser()) return choosePicture('album', wanted);
    return checkPermissionWithFun(
      () => getPicture('album', wanted).catch(failure('获取图片失败')),
      album_permission_info,
      await $androidPermission.getPhotoReadPermission(),
      reason,
    );
  },

  /** Lets the user choose between the camera and the album. */
  takeOrPick: (options: CameraOptions = {}, reasons: Partial<Record<PictureSource, string>> = {}) =>
    new Promise<string | undefined>((resolve) => {
      usePrompt().open({
        title: '选择上传方式',
        onDismissed: () => resolve(undefined),
        buttons: [
          { text: '拍照', isMain: true, action: () => resolve($camera.camera(options, reasons.camera)) },
          { text: '本地', action: () => resolve($camera.imagePick(options, reasons.album)) },
          { text: '取消', action: () => resolve(undefined) },
        ],
      });
    }),

  /** Scans a QR code and resolves with its text. In a browser, reads it from a photo. */
  async scan(reason?: string): Promise<string | undefined> {
    if (!hasNative()) {
      const [file] = await chooseFiles({ accept: 'image/*' });
      return file && readCode(file).catch(failure('扫描二维码无效'));
    }
    if (!scannerPlugin.isThere()) throw new RequestFailure('reply', { msg: '扫描失败' });
    return checkPermissionWithFun(
      async () => {
        const { status, text } = await scannerPlugin.scan().catch(failure('扫描失败'));
        return status === 0 ? text : undefined;
      },
      camera_permission_info,
      undefined,
      reason,
    );
  },

  /** Lets the user pick files of any type, in browsers. */
  filePickWeb: () => chooseFiles({ accept: '*/*' }),
};
