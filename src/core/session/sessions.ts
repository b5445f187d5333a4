import { reactive } from 'vue';
import { appConf } from '../config/appConf';
import type { AccountInfo } from './records';

/** The sessions that the requests carry. The account service keeps them in step with its record. */
export const sessions = reactive({
  /** The account's academy session. */
  ssk: '',
  /** The account's classroom session. */
  bvssk: '',
  /** Who is signed in. */
  account: undefined as AccountInfo | undefined,
});

/** Gives this device another session while nobody is signed in. The account service brings it. */
export const deviceSession: { renew?: () => Promise<unknown> } = {};

const given = new Set<string>();

/** Empty for what is no address. */
export const originOf = (address: string) => {
  try {
    return new URL(address, location.href).origin;
  } catch {
    return '';
  }
};

/** HTTPS, or this machine; a test build may do without. */
export const isSafeLine = (address: string) =>
  /^(https:|http:\/\/(localhost|127\.0\.0\.1)(:|\/|$))/.test(address) || Boolean(appConf.isTest);

/** Accepts a host that a platform itself has named in a reply. */
export function trustHost(address?: string) {
  if (address) given.add(originOf(address));
}

/** Sessions go only to configured hosts and to those that the platform named. */
export function isTrustedHost(address: string) {
  const configured = [
    appConf.domain, appConf.domain_sv, appConf.UPLOAD_HOST, appConf.agreementHost, appConf.storeHost,
    appConf.objectStore?.credentialsUrl,
    ...Object.values(appConf.subAppHosts ?? {}).flat(),
  ];
  const origin = originOf(address);
  return given.has(origin) || configured.some((host) => host && originOf(host) === origin);
}
