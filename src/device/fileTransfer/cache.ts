import { appConf } from '@/core/config/appConf';
import { directories, fileDownload, fileIn, getFile, hasFiles, inPercent } from '../files';
import { openFile, openUrl } from '../outside';

/** Where the copy of an address lies below the app's own folder; its query makes no difference. */
function cachedCopy(url: string) {
  const segments = new URL(url).pathname.split('/').filter(Boolean);
  const name = segments.pop() ?? '';
  return { dir: [appConf.dataDirectory, 'cache', ...segments].join('/'), name };
}

async function pathOf(url: string) {
  const { dir, name } = cachedCopy(url);
  return fileIn((await directories()).data, `${dir}/${name}`);
}

/** Hands a file to the browser, which keeps it where its user wants. */
function saveInBrowser(url: string) {
  Object.assign(document.createElement('a'), { href: url, download: cachedCopy(url).name, target: '_blank' }).click();
}

/** Fetches a document for later; the progress is in percent. */
export async function download(url: string, { onProgress, signal }: { onProgress?: (percent: number) => void; signal?: AbortSignal } = {}) {
  if (!hasFiles()) return saveInBrowser(url);
  await fileDownload({ url, ...cachedCopy(url), overwrite: true }, { signal, onProgress: inPercent(onProgress) });
}

/** Whether `open` would find a copy on this device. */
export const check = async (url: string) =>
  hasFiles() && getFile(await pathOf(url)).then(() => true, () => false);

/** Opens the fetched copy with another app; a browser opens the address itself. */
export const open = async (url: string) => (hasFiles() ? openFile(await pathOf(url)) : openUrl(url));
