import { useOverlays } from '@/core/overlays';
import { hasFileSystem, readFile } from '../files';

/**
 * Lets the user crop and rotate an image, given as a data URL or a file on the phone.
 * Resolves with a JPEG data URL, or with undefined if the user cancels.
 */
export async function cropImage(picture: string): Promise<string | undefined> {
  const isFile = hasFileSystem() && !/^(data|blob|https?):/.test(picture);
  return useOverlays().open(() => import('./CropView.vue'), { picture: isFile ? await readFile(picture) : picture });
}
