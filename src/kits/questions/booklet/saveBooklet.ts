import { formatDate } from '@/core/text/time';
import { directories, fileIn, writeFile } from '@/device/files';

/** Without what no phone takes in a file's name: path marks, control characters, dots in front. */
const fileName = (text: string) => text.replace(/[/\\:*?"<>|\u0000-\u001f\u007f]/g, '').replace(/^\.+/, '');

/** Saves a booklet where other apps can read it; one of the same name and day is replaced. Resolves with its address. */
export async function saveBooklet(base64: string, name: string) {
  const { documents } = await directories();
  try {
    const { nativeURL } = await writeFile(fileIn(documents, fileName(`${name}${formatDate(Date.now(), 'yyyyMMdd')}.pdf`)), base64);
    return nativeURL;
  } catch {
    throw new Error(`Unable to save file in path ${documents}`);
  }
}
