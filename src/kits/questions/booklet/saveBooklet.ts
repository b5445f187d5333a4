import { formatDate } from '@/core/text/time';
import { directories, fileIn, writeFile } from '@/device/files';

/** Removes characters that phones reject in a file name: path characters, control characters and leading dots. */
const fileName = (text: string) => text.replace(/[/\\:*?"<>|\u0000-\u001f\u007f]/g, '').replace(/^\.+/, '');

/** Saves a booklet where other apps can read it, replacing one with the same name and date. Resolves with the file's URL. */
export async function saveBooklet(base64: string, name: string) {
  const { documents } = await directories();
  try {
    const { nativeURL } = await writeFile(fileIn(documents, fileName(`${name}${formatDate(Date.now(), 'yyyyMMdd')}.pdf`)), base64);
    return nativeURL;
  } catch {
    throw new Error(`Unable to save file in path ${documents}`);
  }
}
