import { appConf } from '@/core/config/appConf';
import { RequestFailure } from '@/core/requests';
import { decoded } from '@/core/text/decoded';
import { directories, fileDownload, joinPath, getFile, hasFileSystem, inPercent } from '../files';
import { openFile, openUrl } from '../outside';

/**
 * Returns the directory (relative to the app's data folder) and file name of a URL's cached copy. The URL's query is ignored.
 * Encoded slashes are replaced, because the phone decodes them, and the copy could then overwrite the app's own files.
 */
function cachedCopy(url: string) {
  const path = new URL(url).pathname.replace(/%(2F|5C|00)/gi, '_');
  const segments = path.split('/').filter(Boolean);
  const name = segments.pop() ?? '';
  return { dir: [appConf.dataDirectory, 'cache', ...segments].join('/'), name };
}

async function pathOf(url: string) {
  const { dir, name } = cachedCopy(url);
  return joinPath((await directories()).data, `${dir}/${name}`);
}

/** Starts a normal browser download. */
function saveInBrowser(url: string) {
  Object.assign(document.createElement('a'), { href: url, download: cachedCopy(url).name, target: '_blank' }).click();
}

/** True if the phone could open the copy in its installer. It looks at the decoded path, and only as far as the first "?". */
const isAppPackage = (url: string) => /\.apk\b/i.test(new URL(url).pathname.replace(/%[\da-f]{2}/gi, decoded));

/** Downloads a document into the cache; `onProgress` receives percentages. */
export async function download(
  url: string,
  { onProgress, signal }: { onProgress?: (percent: number) => void; signal?: AbortSignal } = {},
) {
  if (!/^https?:$/.test(new URL(url).protocol) || isAppPackage(url))
    throw new RequestFailure('reply', { msg: '不支持下载该类型文件' });
  if (!hasFileSystem()) return saveInBrowser(url);
  await fileDownload({ url, ...cachedCopy(url), overwrite: true }, { signal, onProgress: inPercent(onProgress) });
}

/** Returns true if a cached copy exists on this device. */
export const check = async (url: string) =>
  hasFileSystem() &&
  getFile(await pathOf(url)).then(
    () => true,
    () => false,
  );

/** Opens the cached copy of a document in an app on the phone. In a browser, opens the URL instead. */
export const open = async (url: string) => (hasFileSystem() ? openFile(await pathOf(url)) : openUrl(url));
