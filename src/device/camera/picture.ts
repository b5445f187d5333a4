import { callNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { renameFile } from '../files';
import { cropPlugin } from '../plugins/cropPlugin';
import { uniqueTime } from '../uniqueTime';

export interface CameraOptions {
  /** JPEG quality, 1 to 100. */
  quality?: number;
  /** Form of the result: a data URL, or the URL of a file on the phone. */
  result?: 'data' | 'file';
  targetWidth?: number;
  targetHeight?: number;
  /** Lets the user crop the image. */
  allowEdit?: boolean;
  correctOrientation?: boolean;
  saveToPhotoAlbum?: boolean;
}

export type PictureSource = 'camera' | 'album';

const isVideo = /\.(mp4|avi|wmv|mpg|mpeg|mov|rm|flv|webm)$/i;
const isCancel = /cancel|no image selected/i;

/** Renames an image file to a timestamp, so that each upload has a unique name. */
async function withOwnName(path: string) {
  if (isVideo.test(path)) return path;
  return (await renameFile(path, `${uniqueTime()}${path.includes('png') ? '.png' : '.jpg'}`)).localURL;
}

async function shoot(source: PictureSource, options: Required<CameraOptions>) {
  const { result, targetWidth, targetHeight, allowEdit } = options;
  const sourceType = source === 'camera' ? 1 : 0;
  if (isAndroid() && allowEdit && result === 'file' && targetWidth !== targetHeight) {
    return cropPlugin.crop({ sourceType, targetWidth, targetHeight });
  }
  return callNative<string>('CameraPlugin', 'getPicture', [{ ...options, sourceType, encodingType: 'jpeg' }]);
}

/** Gets an image from the phone's camera or album; resolves with undefined if the user cancels. */
export async function getPicture(source: PictureSource, options: Required<CameraOptions>): Promise<string | undefined> {
  try {
    const picture = await shoot(source, options);
    return options.result === 'file' ? await withOwnName(picture) : `data:image/jpeg;base64,${picture}`;
  } catch (error) {
    if (isCancel.test(String((error as Error | undefined)?.message ?? error))) return undefined;
    throw error;
  }
}
