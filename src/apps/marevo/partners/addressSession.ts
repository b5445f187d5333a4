import { appConf } from '@/core/config/appConf';
import { cutSession } from '@/features/account/entrance/cutSession';

let session = '';

/**
 * Removes the session key that a partner's page passed from the URL, and remembers it if the app runs in a
 * browser. Called before the router reads the URL, and again by `takeAddressSession`.
 */
export function clearAddress() {
  const ssk = cutSession('/wxLogin', '/jvtLogin');
  if (ssk && appConf.terminalType > 0) session = ssk;
}

/** Returns the session key that was passed in the URL, and forgets it. Later calls return an empty string. */
export function takeAddressSession() {
  clearAddress();
  const taken = session;
  session = '';
  return taken;
}
