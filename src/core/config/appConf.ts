import { reactive } from 'vue';
import type { StateName } from '../navigation/types';
import { useProfile } from '../profile';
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
  /** Lay out booklets of questions as PDF, by `serverType`. */
  printHosts: [production: string, test: string];
  socket: string;
  agreementHost: string;
  /** Show what members are told of a question: its idea, its solution, lessons about it. */
  helpVideos?: string[];
  /** Where the academy's courses are studied on a computer, as a parent types it. */
  academySite: string;
  pluvoStoreUrl: string;
  zorStoreUrl: string;
  /** The parents' app, and where parents register. */
  parentStoreUrl: string;
  parentRegistration: string;
  courseVideo: string;
  storeHost: string;
  packageHosts: string[];
  /** 0: the app takes no new pages by themselves. */
  hotUpdates?: number;
  /** The page of `pptViewHost` that shows a document. */
  documentPage: string;
  /** The only hosts whose lesson players are shown in a frame. */
  lessonHosts: string[];
  APPSTORE_URL: string;
  /** Offers the maker's apps, by `?p=` and the package's name. */
  downloadPage: string;
  /** What a new child's account has for a first password. */
  childPassword: string;
  mediaReferer: string;
  weChatSdk: string;
  subAppHosts: Record<'course' | 'academy' | 'teaching', [production: string, test: string]>;
  /** The push server of the sub-apps, like their hosts by `serverType`. */
  subAppSocket: [production: string, test: string];
  /** Answers are written by hand on the phone's own pad. */
  openHanvonPen?: boolean;
  /** Android's pictures are cut by the app, as on an iPhone. */
  cropsInApp?: boolean;
  /** Sub-apps: 0 an app of its own, 1 the launcher edition of the maker's tablets, 2 inside the main app. */
  packageType?: number;
  /** Signs a managed tablet in that cannot say who uses it. */
  managerToken?: string;
  alipayID: string;
  /** The service by which operators tell a phone's own number. */
  oneTap?: { appKey: string; appSecret: string };
  /** The phone number of the platform's service. */
  serviceHotline?: string;
  errorMonitor: { endpoint: string; apiKey: string; ignoredSite: string };
  rsa_publicKey: string;
  /** Under which a partner's host page knows this app, by `serverType`. */
  partnerAppID: [production: number, test: number];
  partnerRegion: Record<string, string>;
  partnerClass: Record<string, string>;
  /** Opens the partner's own pages. */
  partnerPageAccount: { account: string; password: string };
  appConfigs: Record<string, ServerProfile>;
  /** Title of the chosen server profile, in test builds. */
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

/** The configuration and the host table derived from it. */
export const appConf = reactive({ ...window.appConf }) as Settings & HostTable;

/** Without a slash at the end, which would stand twice in every route. An operator learns from the console what is no address. */
function platformAddress(name: 'domain' | 'domain_sv') {
  const address = appConf[name]?.replace(/\/+$/, '');
  if (!/^https?:\/\/[^/]/.test(address ?? '')) console.error(`js/conf.js: "${name}" has to be an address such as https://school.example.com, not ${JSON.stringify(address)}`);
  return address;
}

/** Computes the route prefixes anew after an address has changed. */
export function configHost() {
  Object.assign(appConf, { domain: platformAddress('domain'), domain_sv: platformAddress('domain_sv') });
  Object.assign(appConf, buildHostTable(useProfile().hosts, { classroom: appConf.domain, academy: appConf.domain_sv }));
}

/** Moves the app to other servers. */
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
