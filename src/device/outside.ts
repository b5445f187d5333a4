import { appConf } from '@/core/config/appConf';
import { callNative, hasNative, sendToNative } from '@/core/native/channel';
import { isAndroid, isCrosswalk, isIOS } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { RequestFailure } from '@/core/requests';

/** Helpers that pass URLs, files and texts to other apps on the phone. */

/** Opens a local file with a suitable app on the phone. An app package (APK) opens in the system's installer. */
export const openFile = (path: string) =>
  callNative<void>('FileOpenerPlugin', 'open', [path]).catch(() => {
    throw new RequestFailure('reply', { msg: '无法打开该文件' });
  });

/** Opens an external page in a window over the app, or with `external` in the system's browser. */
export function openUrl(url: string, external = false, closeButtonCaption = '关闭') {
  if (!hasNative('BrowserPlugin')) window.open(url, '_blank', 'noopener');
  else if (external) {
    if (isAndroid() || isIOS()) sendToNative('BrowserPlugin', 'openOutside', [url]);
  } else if (isCrosswalk()) utilsPlugin.openUrl(url);
  else sendToNative('BrowserPlugin', 'open', [url, { location: false, closeButtonCaption }]);
}

/** Opens the download page for another of our apps. */
export const openDownloadPage = (packageName: string) => openUrl(`${appConf.downloadPage}?p=${packageName}`, true);

/** Opens the system's share sheet. If the device has none, does nothing and the promise stays pending. */
const share = (message: string | null, file: string | null) =>
  hasNative('SharePlugin')
    ? callNative<void>('SharePlugin', 'share', [message, '分享', file, null])
    : new Promise<void>(() => {});

export const shareFactory = {
  shareImage: (fileUrl: string) => share(null, fileUrl),
  shareText: (text: string) => share(text, null),
};
