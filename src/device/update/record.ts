import { appConf } from '@/core/config/appConf';
import { isAndroid } from '@/core/native/environment';
import { hasNative } from '@/core/native/channel';
import { utilsPlugin } from '@/core/native/utilsPlugin';
import { localStorage } from '@/core/storage';

const key = 'appUpdateData';

/** Update state stored for the next start. `appStarter` reads `hotUpdate` directly. */
interface UpdateRecord {
  /** Build number at the app's previous start. */
  lastAppVersion: number;
  /** MD5 of the installed package, cached together with its build number. */
  apkMD5: { no: number; md5: string };
  hotUpdate: {
    version: string;
    sno: number;
    no: number;
    /** Folder of the unpacked web files. */
    path: string;
    /** How often `appStarter` has started the update without reaching a screen. */
    tries: number;
  };
  /** Serial number of a hot update that `appStarter` discarded because it failed to start. */
  refusedSno: number;
}

const read = () => localStorage.getObject<UpdateRecord>(key);

/** Merges a change into the stored record. Returns false if it could not be saved. */
export const remember = (change: Partial<UpdateRecord>) => localStorage.set(key, { ...read(), ...change });

export const hasFailed = (sno: number) => read().refusedSno === sno;

/** Returns true on the first call after a new build was installed, and records the build. */
export function isFirstRun() {
  const { no } = appConf.appVersion;
  const isFirst = read().lastAppVersion !== no;
  if (isFirst) remember({ lastAppVersion: no });
  return isFirst;
}

/** MD5 of the installed package; Android only. */
export async function installedDigest(): Promise<string | undefined> {
  if (!isAndroid() || !hasNative('UtilsPlugin')) return undefined;
  const { no } = appConf.appVersion;
  const { apkMD5 } = read();
  if (apkMD5?.no === no && apkMD5.md5) return apkMD5.md5;
  const { data: md5 = '' } = await utilsPlugin.getAppMD5();
  remember({ apkMD5: { no, md5 } });
  return md5;
}
