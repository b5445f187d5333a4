import { uniqueTime } from '../uniqueTime';
import type { OutgoingFile, UploadOptions } from './types';

const extensions: Record<string, string> = {
  'application/pdf': 'pdf',
  'application/msword': 'doc',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document': 'docx',
  'application/vnd.ms-excel': 'xls',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet': 'xlsx',
  'application/vnd.ms-powerpoint': 'ppt',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation': 'pptx',
  'application/vnd.ms-powerpoint.presentation.macroEnabled.12': 'pptm',
};

/** Returns the file extension for a MIME type, such as "jpeg" for "image/jpeg" or "doc" for "application/msword". */
export const extensionOf = (type: string) => extensions[type] ?? type.split(';')[0]!.split('/')[1] ?? '';

/** Returns a document's MIME type by the extension of its name, or undefined if the extension isn't known. */
export const typeOf = (name: string) => Object.keys(extensions).find((type) => name.endsWith(`.${extensions[type]}`));

/** Prefixes a name with a timestamp, unless it already contains one, as a camera file's name does. */
const uniqueName = (name: string) => (/\d{13}/.test(name) ? name : `${uniqueTime()}-${name}`);

export const objectName = ({ data, name }: OutgoingFile) =>
  data ? `${uniqueTime()}.${extensionOf(data.type)}` : uniqueName(name);

/** Returns a file name that is unique across all accounts: the uid, a timestamp and a random number. The "ctoss" store needs such names. */
export function numberedName({ data, name }: OutgoingFile, uid: string | number) {
  const extension = data ? `.${extensionOf(data.type)}` : (/\.[^.]*$/.exec(name)?.[0] ?? '');
  return `${uid}${uniqueTime()}${Math.floor(Math.random() * 10_000)}${extension.toLowerCase()}`;
}

/** Removes the characters that would break a path segment or a URL. */
const part = (text: string | number) => String(text).replace(/[/\\?#%]/g, '');

export const objectKey = ({ uid, from }: UploadOptions, usualTag: string, name: string) =>
  [uid ?? 0, from || usualTag, name].map(part).join('/');
