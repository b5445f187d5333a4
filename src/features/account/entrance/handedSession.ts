import { serviceManager } from '@/core/storage';
import { decoded } from '@/core/text/decoded';
import { cutSession } from './cutSession';

declare global {
  interface Window {
    /** Called by the phone with the address by which the app was opened. */
    handleOpenURL?: (address: string) => void;
  }
}

let handed: string | undefined;

// One that came while somebody was signed in would undo their sign-out.
serviceManager.addService({
  clearCache() {
    handed = undefined;
  },
});

const inLaunch = /[?&]ssk=([^&#]*)/;

/**
 * Keeps the session with which another app or page opens this one. It goes out of the
 * address, so that it stays neither in sight nor in the history: call it before the start.
 */
export function receiveSession() {
  window.handleOpenURL = (address) => {
    handed = decoded(inLaunch.exec(address)?.[1] ?? '');
  };
  handed = cutSession('/single/login') ?? handed;
}

/** That session; only once. */
export function takeHandedSession() {
  const taken = handed;
  handed = undefined;
  return taken;
}

/** The session in what one of the maker's apps says when it starts another; its launcher says something else. */
export function sessionIn(text = ''): string | undefined {
  try {
    const { ssk } = JSON.parse(text) ?? {};
    return typeof ssk === 'string' ? ssk : undefined;
  } catch {
    return undefined;
  }
}
