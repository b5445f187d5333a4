import { appConf } from '@/core/config/appConf';
import { cutSession } from '@/features/account/entrance/cutSession';

let session = '';

/**
 * Moves the session that a partner's page passed out of the address. Runs before the router reads the
 * address, and again if such an address is opened while the app runs. Only browsers accept the session.
 */
export function clearAddress() {
  const ssk = cutSession('/wxLogin', '/jvtLogin');
  if (ssk && appConf.terminalType > 0) session = ssk;
}

/** Returns the session from the URL. Later calls return an empty string. */
export function takeAddressSession() {
  clearAddress();
  const taken = session;
  session = '';
  return taken;
}
