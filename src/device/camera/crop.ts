import { useOverlays } from '@/core/overlays';
import { hasFiles, readFile } from '../files';

/**
 * Lets the user cut and turn a picture, given as a data URL or as a file of the
 * phone. Resolves with a JPEG data URL, or with nothing when the user turns back.
 */
export async function cropImage(picture: string): Promise<string | undefined> {
  const isFile = hasFiles() && !/^(data|blob|https?):/.test(picture);
  return useOverlays().open(() => import('./CropView.vue'), { picture: isFile ? await readFile(picture) : picture });
}
