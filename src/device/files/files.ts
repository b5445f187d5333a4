import { callNative, hasNative } from '@/core/native/channel';

const service = 'FilePlugin';

/** A file or directory on the phone. */
export interface FileEntry {
  name: string;
  isDirectory: boolean;
  /** Its "file://" URL, for other native functions. */
  nativeURL: string;
  /** URL at which the page can display it. */
  localURL: string;
}

/** False in browsers, which cannot access the device's files. */
export const hasFileSystem = () => hasNative(service);

const pageFileMark = '_app_file_';

/** Returns the paths of the app's folders: data, cache, temporary, and documents (which other apps on the phone may read). */
export const directories = () =>
  callNative<Record<'data' | 'cache' | 'temporary' | 'documents', string>>(service, 'directories');

/** Converts an "app:" URL (a `localURL`) back to its "file://" URL. */
const devicePath = (path: string) =>
  path.startsWith('app:') ? `file://${path.split(pageFileMark).slice(1).join(pageFileMark)}` : path;

/** Joins a directory, with or without a trailing slash, and a file name. */
export const joinPath = (directory: string, name: string) => `${directory.replace(/\/$/, '')}/${name}`;

/** Finds an existing file or directory. */
export const getFile = (path: string) => callNative<FileEntry>(service, 'resolve', [devicePath(path)]);

/** Creates a directory, including missing parents. */
export const createDirectory = (path: string) => callNative<FileEntry>(service, 'createDirectory', [path]);

/** Creates a directory, including missing parents. `path` is relative to the app's data folder. */
export async function createDir(path: string) {
  const { data } = await directories();
  const names = path.split('/').filter((name) => name && name !== '.' && name !== '..');
  return createDirectory(joinPath(data, names.join('/')));
}

/** Reads a file as a data URL or as text. */
export const readFile = (path: string, as: 'dataURL' | 'text' = 'dataURL') =>
  callNative<string>(service, 'read', [devicePath(path), as]);

/** Number of Base64 characters that `writeFile` writes at a time. A multiple of four, so that each piece decodes to whole bytes. */
const pieceLength = 4 * 32 * 1024;

/** Writes a file from Base64, replacing any existing one. Writes in pieces, so that old phones can handle large files. */
export async function writeFile(path: string, base64: string): Promise<FileEntry> {
  for (let start = 0; start === 0 || start < base64.length; start += pieceLength) {
    await callNative<void>(service, 'write', [path, base64.slice(start, start + pieceLength), { append: start > 0 }]);
  }
  return getFile(path);
}

/** Removes a file, or a directory with all it holds. */
export const deleteFile = (path: string) => callNative<void>(service, 'remove', [devicePath(path)]);

/** Moves a file, replacing any file at the destination. */
export const moveFile = (from: string, to: string) =>
  callNative<FileEntry>(service, 'move', [devicePath(from), devicePath(to)]);

/** Copies a file. The source may belong to another app on the phone. */
export const copyFile = (from: string, to: string) =>
  callNative<FileEntry>(service, 'copy', [devicePath(from), devicePath(to)]);

export const renameFile = async (path: string, name: string) => {
  const { nativeURL } = await getFile(path);
  return moveFile(nativeURL, nativeURL.replace(/[^/]*$/, name));
};

/** MD5 of a file, in lower-case hexadecimal digits. */
export const fileDigest = (path: string) => callNative<string>(service, 'md5', [devicePath(path)]);
