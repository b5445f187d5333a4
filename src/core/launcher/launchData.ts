import { hasNative } from '../native/channel';
import { isMainApp, type SubApp } from '../profile';

/** The servers that each sub-app talks to, by their name in `subAppHosts`. */
export const serversOf: Record<SubApp, 'course' | 'academy' | 'teaching'> = {
  pluvo: 'course', dremo: 'course', svapp: 'academy', zor: 'teaching',
};

/** The sub-apps lie below the main app, wherever they are opened from. */
export const subAppFolder = (app: SubApp) => `${isMainApp() ? '' : new URL('../../../', document.baseURI).href}module/${app}/www/`;

/**
 * What keys of a sub-app begin with while another app has opened it. In browsers the same app may
 * be open by itself, with somebody else's account: neither is to take the other's place.
 */
export const storageInside = (app: SubApp) => `${app}:${hasNative() ? '' : 'inside:'}`;

/** What the main app hands to a sub-app, in the address of its start page. */
export interface LaunchData {
  /** The sub-app's state to open; its home when absent. */
  state?: string;
  param?: Record<string, unknown>;
  /** Dremo only. */
  serverType?: number;
  /** The platform that the sub-app talks to. */
  svHost?: string;
  /** 3: the main app has opened it; 1: another sub-app. */
  hostType?: number;
  /** The parent's session, for orders on the parent's account. */
  hostSsk?: string;
}

export const launchQuery = (ssk: string, data: LaunchData) =>
  `#/init?ssk=${encodeURIComponent(ssk)}&data=${encodeURIComponent(JSON.stringify(data))}&from=0&outside=true`;

/** Reads `data` of a launch address, percent-encoded or as it stands. */
export function readLaunchData(text: string): LaunchData | undefined {
  for (const read of [() => text, () => decodeURIComponent(text)]) {
    try {
      const data = JSON.parse(read());
      return typeof data === 'object' && data !== null ? data : undefined;
    } catch {
      // Not in this form.
    }
  }
  return undefined;
}

/** What has arrived in a launch address. */
export interface HandOff {
  ssk: string;
  /** Absent when it could not be read. */
  data?: LaunchData;
}

let arrived: HandOff | undefined;

/**
 * Keeps what the page's address hands over, and takes it out: a session is to stay
 * neither in the address nor in the history. The app then opens at `outsideLogin`. False when nothing is handed over.
 */
export function receiveHandOff(): boolean {
  const [path, query] = location.hash.split(/\?(.*)/s);
  const params = new URLSearchParams(query);
  if (!/^#\/(init|outsideLogin)$/.test(path!) || !params.get('outside')) return false;
  arrived = { ssk: params.get('ssk') ?? '', data: readLaunchData(params.get('data') || '{}') };
  history.replaceState(history.state, '', '#/outsideLogin');
  return true;
}

/** The hand-off that has arrived last; it is given out once. */
export function takeHandOff() {
  const handOff = arrived;
  arrived = undefined;
  return handOff;
}
