import { cutSession } from '@/features/account/entrance/cutSession';

let session = '';

/**
 * Moves the session key from the URL of a partner's page into `session`.
 * Called before the router reads the URL, and again by `takeAddressSession`.
 */
export function clearAddress() {
  session = cutSession('/wxLogin', '/jvtLogin') ?? session;
}

/** Returns the session key that was passed in the URL, and forgets it. Later calls return an empty string. */
export function takeAddressSession() {
  clearAddress();
  const taken = session;
  session = '';
  return taken;
}
