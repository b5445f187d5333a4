import { reactive } from 'vue';
import { appConf } from '../config/appConf';
import type { AccountInfo } from './records';

/** The sessions that are sent with requests. `useUser` keeps them up to date. */
export const sessions = reactive({
  /** The account's academy session. */
  ssk: '',
  /** The account's classroom session. */
  bvssk: '',
  /** The signed-in account. */
  account: undefined as AccountInfo | undefined,
  /**
   * Identifies the sign-in of the user at work. Undefined from the sign-out or the loss of the session until the next
   * sign-in, although an account whose session has expired may still be stored.
   */
  signIn: undefined as symbol | undefined,
});

/** Call this when a user is signed in. It changes nothing if that is known already. */
export function markSignedIn() {
  sessions.signIn ??= Symbol('sign-in');
}

/**
 * Call this when a user's work begins, and await the returned function before going on with it: if the user has signed
 * out or lost the session since, its promise never settles. Otherwise the work would go on as the next user's.
 * Every request does so itself.
 */
export function watchSignOut() {
  const { signIn } = sessions;
  return async () => {
    if (signIn && signIn !== sessions.signIn) await new Promise(() => {});
  };
}

/** Holds `renew`, which opens a new anonymous device session (the session used before a user signs in). `useUser` sets it. */
export const deviceSession: { renew?: () => Promise<unknown> } = {};

const given = new Set<string>();

/** Returns a URL's origin, or '' if the URL is invalid. */
export const originOf = (address: string) => {
  try {
    return new URL(address, location.href).origin;
  } catch {
    return '';
  }
};

/** Trusts a host that a platform has named in a reply. */
export function trustHost(address?: string) {
  if (address) given.add(originOf(address));
}

/** True if sessions may be sent to this URL: its host is configured or was named by a platform. */
export function isTrustedHost(address: string) {
  const configured = [
    appConf.domain,
    appConf.domain_sv,
    appConf.UPLOAD_HOST,
    appConf.agreementHost,
    appConf.storeHost,
    appConf.objectStore?.credentialsUrl,
    ...Object.values(appConf.subAppHosts ?? {}).flat(),
  ];
  const origin = originOf(address);
  return given.has(origin) || configured.some((host) => host && originOf(host) === origin);
}
