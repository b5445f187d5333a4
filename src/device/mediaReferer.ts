import { appConf } from '@/core/config/appConf';
import { deviceReady, hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { setMediaReferer } from './plugins/webviewRefererProxy';

/** An iPhone's web view sends no referer of its own, and the media servers want one. */
export async function nameReferer() {
  await deviceReady();
  if (!isIOS() || !hasNative()) return;
  setMediaReferer(appConf.mediaReferer);
}
