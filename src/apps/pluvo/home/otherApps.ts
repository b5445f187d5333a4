import { appConf } from '@/core/config/appConf';
import { runMode } from '@/core/config/runMode';
import { isAndroid } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { sessions } from '@/core/session';
import { openOrDownloadApp } from '@/device/siblingApp';

/** Opens Zor, the maker's classroom app, with the current session. */
export const openZor = () =>
  openOrDownloadApp({
    packageName: 'com.qelv.trevin',
    scheme: 'wkzor',
    storeUrl: appConf.zorStoreUrl,
    ssk: sessions.ssk,
    onMissing: () => usePrompt().showTip('请先安装Zor'),
  });

/** True on the maker's own Android tablets, where this app also serves as the device's home screen. */
export const isManagedPhone = () => isAndroid() && runMode() === 'launcher';

export const openPhone = () => utilsPlugin.startActivityByAction({ action: 'android.intent.action.DIAL' });
export const openMessages = () => utilsPlugin.startApp({ packageName: 'com.android.mms' }).catch(showFailure);
