import { hasNative } from '../native/channel';
import { isMainApp, type SubApp } from '../profile';

/** The servers that each sub-app talks to, by their name in `subAppHosts`. */
export const serversOf: Record<SubApp, 'course' | 'academy' | 'teaching'> = {
  pluvo: 'course', dremo: 'course', svapp: 'academy', zor: 'teaching',
};

/** Returns a sub-app's folder. It is always below the main app's folder, also when another sub-app opens it. */
export const subAppFolder = (app: SubApp) => `${isMainApp() ? '' : new URL('../../../', document.baseURI).href}module/${app}/www/`;

/**
 * Returns the storage key prefix of a sub-app that another app has opened. In browsers it differs from the standalone prefix,
 * because the same sub-app may also be open standalone with another account, and the two must not overwrite each other.
 */
export const storageInside = (app: SubApp) => `${app}:${hasNative() ? '' : 'inside:'}`;

/** Data that the main app passes to a sub-app in the URL of its start page. */
export interface LaunchData {
  /** The sub-app's state to open; its home when absent. */
  state?: string;
  param?: Record<string, unknown>;
  /** Dremo only. */
  serverType?: number;
  /** Base URL of the server that the sub-app should use. */
  svHost?: string;
  /** 3: opened by the main app; 1: opened by another sub-app. */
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

/** The session and data read from a launch URL. */
export interface HandOff {
  ssk: string;
  /** Absent if it could not be parsed. */
  data?: LaunchData;
}

let arrived: HandOff | undefined;

/**
 * Stores the hand-off from the page's URL and replaces the URL with `outsideLogin`, because a session must not
 * remain in the URL or the browser's history. Returns false if the URL has no hand-off.
 */
export function receiveHandOff(): boolean {
  const [path, query] = location.hash.split(/\?(.*)/s);
  const params = new URLSearchParams(query);
  if (!/^#\/(init|outsideLogin)$/.test(path!) || !params.get('outside')) return false;
  arrived = { ssk: params.get('ssk') ?? '', data: readLaunchData(params.get('data') || '{}') };
  history.replaceState(history.state, '', '#/outsideLogin');
  return true;
}

/** Returns the last hand-off and clears it. */
export function takeHandOff() {
  const handOff = arrived;
  arrived = undefined;
  return handOff;
}
