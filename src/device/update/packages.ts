import { appConf } from '@/core/config/appConf';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import type { Progress } from '@/core/native/channel';
import { isMainApp, useAppProfile } from '@/core/profile';
import { localStorage } from '@/core/storage';
import { deleteFile, fileDigest, fileDownload, type TransferOptions } from '../files';
import { openFile } from '../outside';
import { $androidPermission } from '../permissions';
import { isSafePackage, type AppUpdateOffer } from './offer';
import { installedDigest } from './record';

/**
 * Runs `update`, which downloads a package. The main app asks for the storage permission first, and runs it only
 * if that is granted. A sub-app doesn't ask, because a user who refused would get no update.
 */
export const withUpdatePermission = (update: () => void | Promise<void>) =>
  isMainApp() ? $androidPermission.checkPermissionWithFun(update, $androidPermission.update_permission_info) : update();

/** Storage key of the list of fully downloaded packages, newest first. */
const completeKey = 'downloadApk';
const complete = () => localStorage.get(completeKey).split(',').filter(Boolean);

/** Throttles progress events to steps of more than half a percent, plus the final 100 %. */
function inSteps(onProgress?: (progress: Progress) => void) {
  let last = 0;
  return (progress: Progress) => {
    if (!progress.lengthComputable) return;
    const percent = (progress.loaded / progress.total) * 100;
    if (last === 100 || (percent < 100 && percent - last <= 0.5)) return;
    last = percent;
    onProgress?.(progress);
  };
}

/** Thrown if the app itself refuses a package, because of its URL or MD5. */
export class RefusedPackage extends Error {}

interface Package {
  url: string;
  folder: 'download' | 'update';
  /** The package's build number; different builds may have the same file name. */
  no?: number;
  /** Expected MD5 of the package, if the offer states it. */
  digest?: string;
}

/** Downloads a package, or reuses a completed download; resolves with its file URL. */
async function downloadPackage({ url, folder, no = 0, digest }: Package, { onProgress, signal }: TransferOptions = {}) {
  if (!isSafePackage(url)) throw new RefusedPackage(`Packages are not taken from ${url}`);
  const name = new URL(url).pathname.split('/').at(-1)!;
  const place = useAppProfile().packageFolder ?? folder;
  const file = `${place}/${encodeURIComponent(name)}/`;
  const mark = file + no + (digest ?? '');
  const { nativeURL } = await fileDownload(
    {
      url,
      dir: `/${appConf.dataDirectory}/${place}`,
      name,
      overwrite: !complete().includes(mark),
    },
    { signal, onProgress: inSteps(onProgress) },
  );
  if (digest && (await fileDigest(nativeURL)) !== digest.toLowerCase()) {
    await deleteFile(nativeURL);
    throw new RefusedPackage('The package is not the one that was offered');
  }
  // Drop the marks of other builds, because this package has replaced their file.
  localStorage.set(completeKey, [mark, ...complete().filter((other) => !other.startsWith(file))].join(','));
  return nativeURL;
}

/** True if the offer has a safe patch that was made for the installed package. */
export async function canUsePatch({ incrementUrl = '', currentToken }: AppUpdateOffer) {
  return (
    isSafePackage(incrementUrl) && Boolean(currentToken) && currentToken!.toLowerCase() === (await installedDigest())
  );
}

/** Builds the new package by patching the installed one. A patch that fails isn't tried again. */
export async function patchedPackage(offer: AppUpdateOffer, folder: Package['folder'], options?: TransferOptions) {
  const { incrementUrl: url = '', No: no, fileToken = '' } = offer;
  offer.incrementUrl = undefined;
  const patch = await downloadPackage({ url, folder, no }, options);
  const { status, data } = await utilsPlugin.applyPatchUpdate(patch, fileToken);
  if (status !== 0) return undefined;
  offer.incrementUrl = url;
  return `file://${data}`;
}

/** Gets the offered package, by patching if possible; resolves with its file URL. */
export async function offeredPackage(offer: AppUpdateOffer, folder: Package['folder'], options?: TransferOptions) {
  const patched = (await canUsePatch(offer)) ? await patchedPackage(offer, folder, options) : undefined;
  return patched ?? downloadPackage({ url: offer.url, folder, no: offer.No, digest: offer.fileToken }, options);
}

/** Downloads the package of another of our apps. */
export const downloadApk = (url: string, options?: TransferOptions) =>
  downloadPackage({ url, folder: 'download' }, options);

/** Like `offeredPackage`, but downloads into the "update" folder. For screens that show the progress themselves. */
export const downloadUpdateApk = (offer: AppUpdateOffer, options?: TransferOptions) =>
  offeredPackage(offer, 'update', options);

/** Makes the next update download its package again. */
export const forgetDownloads = () => localStorage.remove(completeKey);

/** Passes a package to the system's installer. If that fails, the package is downloaded again next time. */
export async function installPackage(file: string) {
  try {
    await openFile(file);
  } catch (error) {
    forgetDownloads();
    throw error;
  }
}
