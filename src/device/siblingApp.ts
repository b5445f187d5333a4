import { hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { fetchApp, openUrl } from './outside';

export interface SiblingApp {
  packageName: string;
  /** Its page in the store of iPhones. */
  storeUrl?: string;
  /** The name under which it is offered, where that is another one. */
  fetchedAs?: string;
}

const isInstalled = async (packageName: string) =>
  hasNative('UtilsPlugin') && (await utilsPlugin.checkAppInstall(packageName).catch(() => ({ status: 1 }))).status === 0;

/** Starts another app of the maker, or opens the page that it is fetched from. */
export async function openOrFetchApp({ packageName, storeUrl, fetchedAs = packageName }: SiblingApp) {
  if (isIOS() && storeUrl) openUrl(storeUrl, true);
  else if (await isInstalled(packageName)) await utilsPlugin.startApp({ packageName });
  else fetchApp(fetchedAs);
}
