import { serviceManager } from '@/core/storage';
import { decoded } from '@/core/text/decoded';
import { cutSession } from './cutSession';

declare global {
  interface Window {
    /** Called by the native app with the URL that opened the app. */
    handleOpenURL?: (address: string) => void;
  }
}

let handed: string | undefined;

// Drop a pending session on sign-out; otherwise one received while signed in would sign the user straight back in.
serviceManager.addService({
  clearCache() {
    handed = undefined;
  },
});

const inLaunch = /[?&]ssk=([^&#]*)/;

/**
 * Stores the session with which another app or page opens this one, and removes it from the URL so
 * that it is neither visible nor in the history. Call this before the app starts.
 */
export function receiveSession() {
  window.handleOpenURL = (address) => {
    handed = decoded(inLaunch.exec(address)?.[1] ?? '');
  };
  handed = cutSession('/single/login') ?? handed;
}

/** Returns the session stored by `receiveSession`, only once. */
export function takeHandedSession() {
  const taken = handed;
  handed = undefined;
  return taken;
}

/**
 * Extracts the session from the JSON with which one of our apps starts another.
 * Returns undefined for other text, such as the launcher's.
 */
export function sessionIn(text = ''): string | undefined {
  try {
    const { ssk } = JSON.parse(text) ?? {};
    return typeof ssk === 'string' ? ssk : undefined;
  } catch {
    return undefined;
  }
}
