import { hasNative } from '../native/channel';
import { appConf } from './appConf';

/** The pages of a sub-app may also be opened by their own address, with nobody around to close them. */
const isOpenedByApp = () => hasNative() || window.parent !== window;

/** How an app stands on the device: by itself, as part of a managed tablet's launcher, or inside the main app. */
export function edition(): 'standalone' | 'launcher' | 'inside' {
  if (appConf.packageType === 1) return 'launcher';
  return appConf.packageType === 2 && isOpenedByApp() ? 'inside' : 'standalone';
}
