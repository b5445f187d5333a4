import { formatDate } from '@/core/text/time';
import { directories, joinPath, writeFile } from '@/device/files';

/** Removes characters that phones reject or decode in a file name: path characters, those of URLs, control characters and leading dots. */
const fileName = (text: string) => text.replace(/[/\\:*?"<>|%#\u0000-\u001f\u007f]/g, '').replace(/^\.+/, '');

/**
 * Saves a booklet's PDF in a folder that other apps on the phone can read. Overwrites a file
 * of the same name from the same day. Resolves with the file's URL.
 */
export async function saveBooklet(base64: string, name: string) {
  const { documents } = await directories();
  try {
    const { nativeURL } = await writeFile(
      joinPath(documents, fileName(`${name}${formatDate(Date.now(), 'yyyyMMdd')}.pdf`)),
      base64,
    );
    return nativeURL;
  } catch {
    throw new Error(`Unable to save file in path ${documents}`);
  }
}
