import { callNative, hasNative } from '@/core/native/channel';
import { decoded } from '@/core/text/decoded';
import { $camera } from '../camera';
import { typeOf } from '../fileTransfer/names';
import { uniqueTime } from '../uniqueTime';
import { copyFile, directories, joinPath } from './files';

export interface PickedDocument {
  name: string;
  /**
   * Returns the document for uploading: a `File` in browsers. On a phone it returns the path
   * of a temporary copy, which other apps on the phone cannot change.
   */
  take: () => Promise<string | File>;
}

type Picked = { uri: string }[];

async function copyOf(uri: string) {
  const { temporary } = await directories();
  return (await copyFile(uri, joinPath(temporary, `${uniqueTime()}.${uri.split('.').at(-1)}`))).localURL;
}

/**
 * Returns a browser's file with the MIME type that belongs to its name. On computers with WPS Office, browsers give
 * Word and Excel files types of WPS's own, such as "application/kswps", which would become the uploaded file's extension.
 */
function withOwnType(file: File) {
  const type = typeOf(file.name);
  // Keep the file itself if possible, because WebKit can't send a copy once the original has been saved again.
  return !type || type === file.type ? file : new File([file], file.name, { type });
}

/** Lets the user pick documents; resolves with an empty list if the user cancels. */
export async function pickDocuments(): Promise<PickedDocument[]> {
  if (!hasNative('DocumentPlugin'))
    return (await $camera.filePickWeb()).map((file) => ({ name: file.name, take: async () => withOwnType(file) }));
  const answer = await callNative<Picked | string>('DocumentPlugin', 'pick', [2]).catch(() => []);
  const picked: Picked = typeof answer === 'string' ? JSON.parse(answer || '[]') : answer;
  return picked.map(({ uri }) => ({ name: decoded(uri).split(/[\\/]/).at(-1)!, take: () => copyOf(uri) }));
}
