import { hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { fetchApp, openUrl } from './outside';

const isInstalled = async (packageName: string) =>
  hasNative('UtilsPlugin') && (await utilsPlugin.checkAppInstall(packageName).catch(() => ({ status: 1 }))).status === 0;

/** Starts another app of the maker, or opens the page that it is fetched from. */
export async function openOrFetchApp(packageName: string, appStoreUrl: string) {
  if (isIOS()) openUrl(appStoreUrl, true);
  else if (await isInstalled(packageName)) await utilsPlugin.startApp({ packageName });
  else fetchApp(packageName);
}
