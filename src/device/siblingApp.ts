import { call, hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { fetchApp, openUrl } from './outside';

export interface SiblingApp {
  packageName: string;
  /** Its page in the store of iPhones. */
  storeUrl?: string;
  /** The name under which it is offered, where that is another one. */
  fetchedAs?: string;
  /** Opens it on iPhones, such as "wkzor". */
  scheme?: string;
  /** Signs in there. */
  ssk?: string;
  /** Before its offer is shown. */
  onMissing?: () => void;
}

const isInstalled = async (packageName: string) =>
  hasNative('UtilsPlugin') && (await utilsPlugin.checkAppInstall(packageName).catch(() => ({ status: 1 }))).status === 0;

const canOpen = (scheme: string) => call<boolean>('BrowserPlugin', 'canOpen', [`${scheme}://`]).catch(() => false);

/** Starts another app of the maker, or opens the page that it is fetched from. */
export async function openOrFetchApp({ packageName, storeUrl, fetchedAs = packageName, scheme, ssk, onMissing }: SiblingApp) {
  if (isIOS() && scheme && await canOpen(scheme)) return openUrl(`${scheme}://${ssk ? `?ssk=${encodeURIComponent(ssk)}` : ''}`, true);
  if (!isIOS() && await isInstalled(packageName)) {
    return void await utilsPlugin.startApp({ packageName, ...(ssk && { data: JSON.stringify({ ssk }) }) });
  }
  onMissing?.();
  return isIOS() && storeUrl ? openUrl(storeUrl, true) : fetchApp(fetchedAs);
}

/** Opens the maker's own store, which managed tablets have. */
export async function openStore() {
  const { status, msg } = await utilsPlugin.checkAppInstall('com.qelv.store', false);
  if (status === 0) await utilsPlugin.startApp({ packageName: msg });
}
