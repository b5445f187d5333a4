import { appConf } from '@/core/config/appConf';
import { deviceReady, hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { startApp } from '@/core/start/startApp';
import { runStartDuties } from '@/core/start/duties';
import { showConfirm } from '@/kits/consent/consent';
import AppFrame from '@/ui/frame/AppFrame.vue';
import '@/ui/theme/theme.css';
import { marevo } from './profile';

/** An iPhone's web view sends no referer of its own, and the media servers want one. */
async function nameReferer() {
  await deviceReady();
  if (!isIOS() || !hasNative()) return;
  const { setMediaReferer } = await import('@/device/plugins/webviewRefererProxy');
  setMediaReferer(appConf.mediaReferer);
}

void nameReferer();
void startApp(marevo, AppFrame).then(() => runStartDuties({
  askConsent: showConfirm,
  checkUpdate: async (uid) => (await import('@/device/update')).systemFactory.autoCheckUpdate(uid),
}));
