import { hasNative } from '../native/channel';
import { appConf } from './appConf';

/** True if another app has opened this page. False if a sub-app was opened directly by its URL, where no parent page can close it. */
const isOpenedByApp = () => hasNative() || window.parent !== window;

/** Returns how the app is running: standalone, as part of a managed tablet's launcher, or inside the main app. */
export function edition(): 'standalone' | 'launcher' | 'inside' {
  if (appConf.packageType === 1) return 'launcher';
  return appConf.packageType === 2 && isOpenedByApp() ? 'inside' : 'standalone';
}
