import { appConf } from '@/core/config/appConf';
import { decoded } from '@/core/text/decoded';

/** The session in the address of a way in from another page. */
const handedOver = /^(#\/(?:wxLogin|jvtLogin)\?(?:.*&)?)ssk=([^&]*)&?/;

let session = '';

/**
 * Takes the session out of the address, so that it stays neither in sight nor in the
 * browser's history. Runs before the navigation reads the address, and once more for
 * somebody who comes while the app is open. Only browsers are led here that way.
 */
export function clearAddress() {
  const [, , ssk = ''] = handedOver.exec(location.hash) ?? [];
  if (!ssk) return;
  if (appConf.terminalType > 0) session = decoded(ssk);
  const hash = location.hash.replace(handedOver, '$1').replace(/[?&]$/, '');
  history.replaceState(history.state && { ...history.state, current: hash.slice(1) }, '', hash);
}

/** The session that was in the address; only once. */
export function takeAddressSession() {
  clearAddress();
  const taken = session;
  session = '';
  return taken;
}
