import { hasNative } from '../native/channel';
import { appConf } from './appConf';

/**
 * True if this page may have been opened by another of our apps: it runs in the
 * native app or in a frame. False in a browser tab of its own.
 */
const isOpenedByApp = () => hasNative() || window.parent !== window;

/** Returns how the app is running: standalone, as part of a managed tablet's launcher, or inside the main app. */
export function runMode(): 'standalone' | 'launcher' | 'inside' {
  if (appConf.packageType === 1) return 'launcher';
  return appConf.packageType === 2 && isOpenedByApp() ? 'inside' : 'standalone';
}
