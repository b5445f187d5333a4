import { appConf } from '@/core/config/appConf';
import { edition } from '@/core/config/edition';
import { isAndroid } from '@/core/native/environment';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { usePrompt } from '@/core/prompt';
import { sessions } from '@/core/session';
import { openOrFetchApp } from '@/device/siblingApp';

/** The maker's teaching assistant, as who is signed in here. */
export const openZor = () => openOrFetchApp({
  packageName: 'com.qelv.trevin', scheme: 'wkzor', storeUrl: appConf.zorStoreUrl, ssk: sessions.ssk,
  onMissing: () => usePrompt().showTip('请先安装Zor'),
});

/** On the maker's own tablets this app stands for the launcher too. */
export const isManagedPhone = () => isAndroid() && edition() === 'launcher';

export const openPhone = () => utilsPlugin.startActivityByAction({ action: 'android.intent.action.DIAL' });
export const openMessages = () => utilsPlugin.startApp({ packageName: 'com.android.mms' });
