import { callNative, hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { showFailure } from '@/core/requests';
import { openDownloadPage, openUrl } from './outside';

export interface SiblingApp {
  packageName: string;
  /** URL of the app's page in the iOS App Store. */
  storeUrl?: string;
  /** All package names under which the app may be installed, if there are several. */
  installedAs?: string[];
  /** URL scheme that opens the app on iOS, such as "wkzor". */
  scheme?: string;
  /** Session with which the other app signs in. */
  ssk?: string;
  /** Called if the app isn't installed, before its download page opens. */
  onMissing?: () => void;
  /** Replaces opening the download page. iPhones open `storeUrl` instead. */
  fetch?: () => unknown;
}

const isInstalled = async (packageName: string) =>
  hasNative('UtilsPlugin') &&
  (await utilsPlugin.checkAppInstall(packageName).catch(() => ({ status: 1 }))).status === 0;

const canOpen = (scheme: string) =>
  callNative<boolean>('BrowserPlugin', 'canOpen', [`${scheme}://`]).catch(() => false);

/** Starts another of our native apps, or opens its download page if it isn't installed. */
export async function openOrDownloadApp({
  packageName,
  installedAs = [packageName],
  storeUrl,
  scheme,
  ssk,
  onMissing,
  fetch = () => openDownloadPage(packageName),
}: SiblingApp) {
  if (isIOS() && scheme && (await canOpen(scheme)))
    return openUrl(`${scheme}://${ssk ? `?ssk=${encodeURIComponent(ssk)}` : ''}`, true);
  for (const name of isIOS() ? [] : installedAs) {
    if (await isInstalled(name))
      return utilsPlugin
        .startApp({ packageName: name, ...(ssk && { data: JSON.stringify({ ssk }) }) })
        .catch(showFailure);
  }
  onMissing?.();
  return isIOS() && storeUrl ? openUrl(storeUrl, true) : fetch();
}

/** Opens our own app store, if it is installed. Managed tablets have it. */
export async function openStore() {
  const { status, msg } = await utilsPlugin.checkAppInstall('com.qelv.store', false);
  if (status === 0) await utilsPlugin.startApp({ packageName: msg }).catch(showFailure);
}
