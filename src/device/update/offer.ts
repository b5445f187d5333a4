import { appConf } from '@/core/config/appConf';
import { deviceInfo } from '@/core/native/system';
import { appTips, isMainApp } from '@/core/profile';
import { dataOf, listOf, maybe, maybeText, number, RequestFailure, shape, text, type Clean, type ReplyEnvelope } from '@/core/requests';
import { formBody } from '@/core/requests/formBody';
import { attempt } from '@/core/requests/transport';
import { originOf, sessions } from '@/core/session/sessions';
import { localStorage } from '@/core/storage';

const appOffer = shape({
  /** 1: a package of the app's pages; anything else: the whole app. */
  updateType: number,
  /** 1: the app is not to be used without it. */
  force: number,
  version: text,
  /** Release notes. */
  feature: text,
  /** The package, or on an iPhone the app's page in the store. */
  url: text,
  /** Bytes. */
  size: number,
  No: number,
  sNo: number,
  /** A patch that makes the new package from the installed one. */
  incrementUrl: maybeText,
  /** MD5 of the package that the patch applies to. */
  currentToken: maybeText,
  /** MD5 of the new package. */
  fileToken: maybeText,
});

/** A newer version, as the app store tells of it. */
export type AppUpdateOffer = Clean<typeof appOffer>;
export const updateReply = shape({ apps: maybe(listOf(maybe(appOffer))) });

export const versionData: { checkTime: number; update?: AppUpdateOffer } = { checkTime: 0 };

const freshFor = 3_600_000;

/**
 * What the store has that is newer than the named apps. It knows no sessions, so none
 * of its answers signs the parent out.
 */
async function askStore(data: { apps: { package: string; No: number; sNo: number }[]; uid?: string | number; incUpdate?: number }) {
  const prefix = `${appConf.storeHost}/?r=shop/`;
  const { uuid } = await deviceInfo();
  const common = new URLSearchParams({ ssk: sessions.ssk, ua: navigator.userAgent, mac: uuid, app: appConf.appKey });
  const reply = await attempt({
    method: 'POST',
    url: `${prefix}app/update&${common}`,
    body: formBody({ data, _host: prefix }),
    timeout: 30_000,
  }).catch(() => {
    throw new RequestFailure('transport', { msg: appTips().noNetwork });
  }) as ReplyEnvelope;
  if (reply.status) throw new RequestFailure('reply', reply);
  return dataOf(updateReply, reply).apps;
}

/** Asks for a newer version of this app. Unless `fresh` is wanted, an answer of the last hour will do. */
export async function checkUpdate({ fresh = true, uid }: { fresh?: boolean; uid?: string | number } = {}) {
  if (!fresh && Date.now() - versionData.checkTime < freshFor) return versionData;
  const { packageName, appVersion: { no, sno } } = appConf;
  const apps = await askStore({ apps: [{ package: packageName, No: no, sNo: sno }], ...(uid ? { uid } : {}), incUpdate: 1 });
  versionData.checkTime = Date.now();
  if (apps) versionData.update = apps[0];
  return versionData;
}

/** The newest package of another app. */
export const findApp = async (name: string) => (await askStore({ apps: [{ package: name, No: 0, sNo: 0 }] }))?.[0];

/** Packages come from the configured hosts only, and nobody may have changed them on the way. */
export const isSafePackage = (address: string) =>
  address.startsWith('https://') && appConf.packageHosts.some((host) => originOf(host) === originOf(address));

/** Whether the user is told of an offer: a declined one rests, in the main app for the day, unless it is forced. */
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
