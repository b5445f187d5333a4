import { untilSignOut } from '@/core/storage';
import { decoded } from '@/core/text/decoded';
import { cutSession } from './cutSession';

// After a sign-out, a session that arrived while the user was signed in must not sign them straight back in.
const handed = untilSignOut<string>();

const inLaunch = /[?&]ssk=([^&#]*)/;

/**
 * Receives the session that another app or a web page passes in the URL that opens this app. Removes it from the
 * URL, so that it is neither visible nor in the history. Call this before the app starts.
 */
export function receiveSession() {
  window.handleOpenURL = (address) => {
    handed.value = decoded(inLaunch.exec(address)?.[1] ?? '');
  };
  if (window.openedAddress) window.handleOpenURL(window.openedAddress);
  handed.value = cutSession('/single/login') ?? handed.value;
}

/** Returns the session stored by `receiveSession`, only once. */
export function takeHandedSession() {
  const taken = handed.value;
  handed.value = undefined;
  return taken;
}

/**
 * Extracts the session from the JSON text that one of our apps passes when it starts another. Returns
 * undefined for any other text, such as the plain token from a managed tablet's launcher.
 */
export function sessionIn(text = ''): string | undefined {
  try {
    const { ssk } = JSON.parse(text) ?? {};
    return typeof ssk === 'string' ? ssk : undefined;
  } catch {
    return undefined;
  }
}
