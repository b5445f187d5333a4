import { appConf } from '@/core/config/appConf';
import { deviceReady, hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { setMediaReferer } from './plugins/webviewRefererProxy';

/** Sets the referer for media on iOS: the web view sends none, and the media servers require one. */
export async function nameReferer() {
  await deviceReady();
  if (!isIOS() || !hasNative()) return;
  setMediaReferer(appConf.mediaReferer);
}
