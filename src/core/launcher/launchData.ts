import { hasNative } from '../native/channel';
import { isMainApp, type SubApp } from '../profile';

/** Each sub-app's server, given as a key of the setting `subAppHosts`. */
export const serversOf: Record<SubApp, 'course' | 'academy' | 'teaching'> = {
  pluvo: 'course',
  dremo: 'course',
  svapp: 'academy',
  zor: 'teaching',
};

/** Returns a sub-app's folder. It is always below the main app's folder, also when another sub-app opens it. */
export const subAppFolder = (app: SubApp) =>
  `${isMainApp() ? '' : new URL('../../../', document.baseURI).href}module/${app}/www/`;

/**
 * Returns the storage key prefix for a sub-app that runs inside another of our apps.
 * In browsers the prefix differs from the standalone one, because the sub-app
 * may also be open in its own tab with another account.
 */
export const storageInside = (app: SubApp) => `${app}:${hasNative() ? '' : 'inside:'}`;

/** Data that the main app passes to a sub-app in the URL of its start page. */
export interface LaunchData {
  /** State that the sub-app should open. If absent, the sub-app opens its home screen. */
  state?: string;
  param?: Record<string, unknown>;
  /** Kind of server: 0 production, 1 test. Sent only to Dremo. */
  serverType?: number;
  /** Base URL of the server that the sub-app should use. */
  svHost?: string;
  /** The app that opened the sub-app: 3 the main app, 1 another sub-app. */
  hostType?: number;
  /** The parent's session, for orders on the parent's account. */
  hostSsk?: string;
}

export const launchQuery = (ssk: string, data: LaunchData) =>
  `#/init?ssk=${encodeURIComponent(ssk)}&data=${encodeURIComponent(JSON.stringify(data))}&from=0&outside=true`;

/** Parses the `data` parameter of a launch URL, whether or not it is percent-encoded. */
export function readLaunchData(text: string): LaunchData | undefined {
  for (const read of [() => text, () => decodeURIComponent(text)]) {
    try {
      const data = JSON.parse(read());
      return typeof data === 'object' && data !== null ? data : undefined;
    } catch {
      // Try the next encoding.
    }
  }
  return undefined;
}

/** A hand-off: the session and launch data that the opening app passes in the sub-app's URL. */
export interface HandOff {
  ssk: string;
  /** The launch data. Absent if the URL's `data` parameter could not be parsed. */
  data?: LaunchData;
  /** Path and query of the screen to open, if the session came in that screen's own URL. */
  path?: string;
}

let arrived: HandOff | undefined;

/**
 * Reads the hand-off from the page's URL and stores it for `takeHandOff`. Returns false if the URL has none.
 * Besides the main app's `#/init?outside=true`, the URL may be `#/outsideLogin` or a screen's own, if it has a session.
 * It is then changed to `#/outsideLogin`, so that the session does not stay in the address bar or the browser's history.
 */
export function receiveHandOff(): boolean {
  const [path = '', query] = location.hash.slice(1).split(/\?(.*)/s);
  const params = new URLSearchParams(query);
  const ssk = params.get('ssk') ?? '';
  if (/^\/(init|outsideLogin)$/.test(path) && (params.get('outside') || (ssk && path !== '/init'))) {
    arrived = { ssk, data: readLaunchData(params.get('data') || '{}') };
  } else if (path.startsWith('/main/') && ssk) {
    params.delete('ssk');
    arrived = { ssk, data: {}, path: `${path}?${params}` };
  } else return false;
  history.replaceState(history.state, '', '#/outsideLogin');
  return true;
}

/** Returns the hand-off that `receiveHandOff` stored, and clears it. */
export function takeHandOff() {
  const handOff = arrived;
  arrived = undefined;
  return handOff;
}
