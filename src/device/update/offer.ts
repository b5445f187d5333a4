import { appConf } from '@/core/config/appConf';
import { isAndroid } from '@/core/native/environment';
import { deviceInfo } from '@/core/native/system';
import { appTips, isMainApp, useAppProfile } from '@/core/profile';
import {
  dataOf,
  listOf,
  maybe,
  maybeText,
  number,
  RequestFailure,
  shape,
  text,
  type Clean,
  type ReplyEnvelope,
} from '@/core/requests';
import { formBody } from '@/core/requests/formBody';
import { attempt } from '@/core/requests/transport';
import { originOf, sessions } from '@/core/session/sessions';
import { localStorage } from '@/core/storage';

const appOffer = shape({
  /** Kind of update: 1 a hot update, any other value a full app update. */
  updateType: number,
  /** 1 if the update is mandatory. */
  force: number,
  version: text,
  /** Release notes. */
  feature: text,
  /** URL of the package, or on iOS of the app's store page. */
  url: text,
  /** Size of the download in bytes. */
  size: number,
  No: number,
  sNo: number,
  /** URL of a patch that turns the installed package into the new one. */
  incrementUrl: maybeText,
  /** MD5 of the package that the patch applies to. */
  currentToken: maybeText,
  /** MD5 of the new package. */
  fileToken: maybeText,
});

/** A newer version, as described by the app store. */
export type AppUpdateOffer = Clean<typeof appOffer>;
export const updateReply = shape({ apps: maybe(listOf(maybe(appOffer))) });

export const versionData: { checkTime: number; update?: AppUpdateOffer } = { checkTime: 0 };

const freshFor = 3_600_000;

/**
 * Asks the store for newer versions of the given apps. Bypasses the request services: the store
 * doesn't know sessions, so its replies must never sign the user out.
 */
async function askStore(data: {
  apps: { package: string; No: number; sNo: number }[];
  uid?: string | number;
  incUpdate?: number;
}) {
  const prefix = `${appConf.storeHost}/?r=shop/`;
  const { deviceId } = useAppProfile().requests;
  const mac = typeof deviceId === 'object' ? deviceId.fixed : (await deviceInfo()).uuid;
  const common = new URLSearchParams({ ssk: sessions.ssk, ua: navigator.userAgent, mac, app: appConf.appKey });
  const reply = (await attempt({
    method: 'POST',
    url: `${prefix}app/update&${common}`,
    body: formBody({ data, _host: prefix }),
    timeout: 30_000,
  }).catch(() => {
    throw new RequestFailure('transport', { msg: appTips().noNetwork });
  })) as ReplyEnvelope;
  if (reply.status) throw new RequestFailure('reply', reply);
  return dataOf(updateReply, reply).apps?.filter((offer) => offer && isInstallable(offer));
}

/** Checks for a newer version of this app. With `fresh: false`, reuses a result from the last hour. */
export async function checkUpdate({ fresh = true, uid }: { fresh?: boolean; uid?: string | number } = {}) {
  if (!fresh && Date.now() - versionData.checkTime < freshFor) return versionData;
  const {
    packageName,
    appVersion: { no, sno },
  } = appConf;
  const apps = await askStore({
    apps: [{ package: packageName, No: no, sNo: sno }],
    ...(uid ? { uid } : {}),
    incUpdate: 1,
  });
  versionData.checkTime = Date.now();
  if (apps) versionData.update = apps[0];
  return versionData;
}

/** Returns the store's offer for the newest version of the app with this package name. */
export const findApp = async (name: string) => (await askStore({ apps: [{ package: name, No: 0, sNo: 0 }] }))?.[0];

/**
 * True if a package's URL is on a configured host and uses HTTPS, which prevents tampering in transit. Refuses backslashes,
 * because the page reads `https://a\@b` as a URL on host `a`, but the phone downloads it from host `b`.
 */
export const isSafePackage = (address: string) =>
  address.startsWith('https://') &&
  !address.includes('\\') &&
  appConf.packageHosts.some((host) => originOf(host) === originOf(address));

/**
 * True if an update may be offered. On Android, its package must be safe, because the update would otherwise
 * fail, and a forced one would lock the user out. On iPhones, the URL is the app's store page.
 */
function isInstallable({ url }: AppUpdateOffer) {
  if (!isAndroid() || isSafePackage(url)) return true;
  console.warn(`An update is not offered, because its URL isn't an HTTPS URL on one of packageHosts: ${url}`);
  return false;
}

/**
 * True if the user should be prompted for this update. If the user has declined it, a
 * sub-app never prompts again, and the main app not before the next day.
 */
export function shouldPromptUpdate({ force, updateType, No }: AppUpdateOffer, now = Date.now()) {
  if (force === 1 || updateType === 1) return true;
  const declined = Number(localStorage.get('upgrade_no'));
  if (!declined || declined < No) return true;
  if (!isMainApp()) return false;
  const declinedAt = Number(localStorage.get('upgrade_no_time'));
  return Boolean(declinedAt) && now > declinedAt && new Date(now).getDate() !== new Date(declinedAt).getDate();
}

export function rememberDeclinedUpdate({ No }: AppUpdateOffer) {
  if (!No) return;
  localStorage.set('upgrade_no', No);
  localStorage.set('upgrade_no_time', Date.now());
}
