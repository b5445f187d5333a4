import { reactive } from 'vue';
import type { StateName } from '../navigation/types';
import { useAppProfile } from '../profile';
import { buildHostTable, type HostTable } from './hosts';

/** The settings of `js/conf.js`, which an operator may change in a built app. */
export interface Settings {
  domain: string;
  domain_sv: string;
  serverType: number;
  appKey: string;
  packageName: string;
  dataDirectory: string;
  dataDBName: string;
  loginState: StateName;
  terminalType: number;
  isTest: number;
  courseCentre: number;
  appVersion: AppVersion;
  openRemote: number;
  remoteUrl: string;
  SD_HOST: string;
  UPLOAD_HOST: string;
  objectStore: { endpoint: string; bucket: string; publicUrl: string; credentialsUrl: string };
  signingHost: string;
  pptViewHost: string;
  /** Servers that render a set of questions as a printable PDF, indexed by `serverType`. */
  printHosts: [production: string, test: string];
  socket: string;
  agreementHost: string;
  /** URLs of three videos that demonstrate the help membership. They show a question's approach, its solution and its related lessons. */
  helpVideos?: string[];
  /** Web site where the academy's courses can be studied on a computer. The URL is shortened, because parents see it as text. */
  academySite: string;
  pluvoStoreUrl: string;
  zorStoreUrl: string;
  /** App store URL of the parents' app. */
  parentStoreUrl: string;
  parentRegistration: string;
  courseVideo: string;
  storeHost: string;
  packageHosts: string[];
  /** Set to 0 to disable hot updates. */
  hotUpdates?: number;
  /** Path of the document viewer on `pptViewHost`. */
  documentPage: string;
  /** Allow-list of hosts whose lesson players may be shown in a frame. */
  lessonHosts: string[];
  APPSTORE_URL: string;
  /** URL of the page from which our apps can be downloaded. Append the app's package name as `?p=`. */
  downloadPage: string;
  /** Initial password of a newly created child account. */
  childPassword: string;
  mediaReferer: string;
  weChatSdk: string;
  subAppHosts: Record<'course' | 'academy' | 'teaching', [production: string, test: string]>;
  /** The sub-apps' push server, indexed by `serverType`. */
  subAppSocket: [production: string, test: string];
  /** True if handwritten answers use the device's native writing pad. */
  openHanvonPen?: boolean;
  /** True if images are cropped in the app on Android too, as they are on iOS. */
  cropsInApp?: boolean;
  /** Edition of a sub-app: 0 standalone, 1 part of a managed tablet's launcher (its home screen), 2 inside the main app. */
  packageType?: number;
  /** Sign-in token for managed tablets. Used if the native app cannot get a token from the tablet's device management service. */
  managerToken?: string;
  alipayID: string;
  /** Keys of the one-tap sign-in service, through which the mobile carrier verifies the phone's number. */
  oneTap?: { appKey: string; appSecret: string };
  /** Phone number of customer service. */
  serviceHotline?: string;
  errorMonitor: { endpoint: string; apiKey: string; ignoredSite: string };
  rsa_publicKey: string;
  /** Id under which a partner's web site knows this app when it embeds the app, indexed by `serverType`. */
  partnerAppID: [production: number, test: number];
  partnerRegion: Record<string, string>;
  partnerClass: Record<string, string>;
  /** Account with which the app signs in to a partner's web site. */
  partnerPageAccount: { account: string; password: string };
  appConfigs: Record<string, ServerProfile>;
  /** Test builds only: the title of the set of servers (`appConfigs`) that the tester chose. */
  appTitle?: string;
  key?: string;
}

interface AppVersion {
  version: string;
  no: number;
  sno: number;
  feature: string;
}

export interface ServerProfile extends Partial<Settings> {
  key: string;
  appName?: string;
}

declare global {
  interface Window {
    appConf?: Partial<Settings>;
  }
}

/** The settings of `js/conf.js`, plus the URL of each host (such as `BV_HOST`), which `configHost` adds. */
export const appConf = reactive({ ...window.appConf }) as Settings & HostTable;

/** Returns a platform's base URL without trailing slashes, so that routes can be appended. Logs an error if the setting is not a URL. */
function platformAddress(name: 'domain' | 'domain_sv') {
  const address = appConf[name]?.replace(/\/+$/, '');
  if (!/^https?:\/\/[^/]/.test(address ?? ''))
    console.error(
      `js/conf.js: "${name}" has to be an address such as https://school.example.com, not ${JSON.stringify(address)}`,
    );
  return address;
}

/** Rebuilds the host URLs (such as `BV_HOST`) in `appConf`. Call it after `domain` or `domain_sv` has changed. */
export function configHost() {
  Object.assign(appConf, { domain: platformAddress('domain'), domain_sv: platformAddress('domain_sv') });
  Object.assign(
    appConf,
    buildHostTable(useAppProfile().hosts, { classroom: appConf.domain, academy: appConf.domain_sv }),
  );
}

/** Switches the app to other servers. */
export function resetAppHost(domain: string, academyDomain: string) {
  Object.assign(appConf, { domain, domain_sv: academyDomain });
  configHost();
}

export const choosesServerProfile = () => Boolean(appConf.openRemote || appConf.isTest);

export const serverProfiles = () => Object.values(appConf.appConfigs ?? {});

export function applyServerProfile(profile: ServerProfile) {
  Object.assign(appConf, profile);
  configHost();
}
