import { RequestFailure } from '@/core/requests';
import { sessions, watchSignOut } from '@/core/session';
import { dataUrlOf, deleteFile, directories, joinPath, getFile, hasFileSystem, writeFile } from '../files';
import { putOnServer } from './appServer';
import { check, download, open } from './cache';
import { extensionOf, objectName } from './names';
import { putObject } from './objectStore';
import { putByPlatform, putByService } from './signedStores';
import { storeOf, type Store } from './store';
import type { OutgoingFile, Put, UploadOptions } from './types';

export type { UploadOptions } from './types';

const drivers: Record<Store, Put> = {
  alioss: putObject,
  ctoss: putByService,
  txoss: putByPlatform,
  server: putOnServer,
};

const failure = (msg: string) => new RequestFailure('reply', { msg });

const isDataUrl = (text: string) => text.startsWith('data') && text.slice(0, 200).includes('base64');

function decode(dataUrl: string) {
  const [header = '', base64 = ''] = dataUrl.split(',');
  const type = /:(.*?);/.exec(header)?.[1] ?? '';
  return new Blob([Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0))], { type });
}

async function take(source: string | Blob): Promise<OutgoingFile> {
  if (source instanceof Blob) return { data: source, path: '', name: '' };
  if (isDataUrl(source)) return { data: decode(source), path: '', name: '' };
  if (!source || !hasFileSystem()) throw failure('上传失败');
  const isPageAddress = source.includes('cdvfile') || source.startsWith('app:');
  const path = isPageAddress ? (await getFile(source)).nativeURL : source;
  return { path, name: path.split('/').at(-1)! };
}

/** Uploads a Blob to the upload server by way of a temporary file, because `putOnServer` can only send files. */
const putAsFile: Put = async (file, options) => {
  const name = objectName(file);
  const path = joinPath((await directories()).temporary, name);
  const [, base64 = ''] = (await dataUrlOf(file.data!)).split(',');
  try {
    const { nativeURL } = await writeFile(path, base64);
    return await putOnServer({ path: nativeURL, name }, options);
  } finally {
    deleteFile(path).catch(() => {});
  }
};

const putData: Put = (...sent) => (hasFileSystem() ? putAsFile : putObject)(...sent);

/**
 * Uploads an image, a voice clip or any other file and resolves with its public URL. Accepts a Blob, a data URL or the
 * path of a file on the phone. Every failure is a `RequestFailure` with a message for the user. If the user signs out
 * meanwhile, the promise never settles.
 */
async function upload(source: string | Blob, options: UploadOptions = {}): Promise<string> {
  const stillSignedIn = watchSignOut();
  try {
    const file = await take(source);
    if (/\.html/i.test(file.data ? `.${extensionOf(file.data.type)}` : file.path))
      throw failure('不支持该类型文件上传');
    const { userInfo } = options;
    const account = sessions.account;
    const uid = options.uid || userInfo?.uid || userInfo?.id || account?.uid || account?.id || 0;
    const store = storeOf(userInfo, account);
    // A Blob for the upload server goes through `putData`, which writes it to a temporary file first.
    // Browsers can't write files, so in a browser `putData` uploads it to the default cloud store instead.
    const put = store === 'server' && file.data ? putData : drivers[store];
    return await put(file, { ...options, uid }).finally(stillSignedIn);
  } catch (error) {
    if (error instanceof RequestFailure) throw error;
    console.warn(error);
    throw new RequestFailure('transport', { msg: '上传失败' });
  }
}

/** Uploads files to the account's file storage, and downloads documents into a cache on the phone. */
export const $fileTransfer = { upload, download, check, open };
