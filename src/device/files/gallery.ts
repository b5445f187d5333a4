import { callNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { createDirectory, directories, joinPath, getFile, moveFile, type FileEntry } from './files';

const asAddress = (path: string) => (path.startsWith('/') ? `file://${path}` : path);

/** Saves a picture, given as Base64 or as a data URL, to the phone's gallery; resolves with its file. */
export async function saveImageDataToFile(picture: string): Promise<FileEntry> {
  const base64 = picture.replace(/^data:[^,]*,/, '');
  const path = await callNative<string>('GalleryPlugin', 'save', [
    base64,
    { prefix: 'img_', mediaScanner: true },
  ]).catch((error) => {
    throw error instanceof Error ? error : new Error('图片保存失败');
  });
  const saved = asAddress(path);
  if (!isIOS()) return getFile(saved);
  const { temporary } = await directories();
  const { nativeURL } = await createDirectory(joinPath(temporary, 'img'));
  return moveFile(saved, joinPath(nativeURL, saved.split('/').at(-1)!));
}
