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
  /** Identifies the time from opening the signed-in screens until the sign-out; undefined outside of it. */
  visit: undefined as symbol | undefined,
});

/** Starts `visit`, unless the user only returns from a screen outside, such as the one that verifies a phone number. */
export function startVisit() {
  sessions.visit ??= Symbol('visit');
}

/**
 * True if the user who started something during `visit` has signed out since. It must then stop, because it would go on
 * with the next user's session. The accounts can't be compared instead: until a user has signed in by hand, the
 * expired account of an earlier one may still be stored.
 */
export const isVisitOver = (visit?: symbol) => visit !== undefined && visit !== sessions.visit;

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

/** True for HTTPS and localhost URLs, and for any URL in a test build. */
export const isSafeLine = (address: string) =>
  /^(https:|http:\/\/(localhost|127\.0\.0\.1)(:|\/|$))/.test(address) || Boolean(appConf.isTest);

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
