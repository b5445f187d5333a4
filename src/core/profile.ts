import type { HostRow } from './config/hosts';
import type { ScreenState, Shell, ScreenLoader } from './navigation/types';

export type SubApp = 'pluvo' | 'dremo' | 'svapp' | 'zor';

/**
 * What makes one of the apps: its data. The modules of core, device and ui read
 * it wherever the apps differ, so that none of them is written twice.
 */
export interface AppProfile {
  name: 'marevo' | SubApp;
  /** Set before this app's keys in the browser's storage; the main app has none. */
  storagePrefix: string;
  hosts: HostRow[];
  requests: RequestProfile;
  states: ScreenState[];
  shells: Record<string, Shell>;
  screens: Record<string, ScreenLoader>;
  /** The sub-apps that this app's build carries. */
  subApps: SubApp[];
  /** Where back leads when there is nothing behind. */
  homeState: string;
  signInState: string;
}

/** How an app's requests differ on the wire. */
export interface RequestProfile {
  timeout: number;
  /** Which methods carry the month-day-hour stamp `theTime`. */
  timeStamp: { get: boolean; post: boolean };
  /** Appended to the user agent sent as `ua`. */
  userAgentSuffix: string;
  /** Fields that every POST body carries besides the caller's. */
  extraPostFields?: () => Record<string, unknown>;
}

let current: AppProfile | undefined;

export function setProfile(profile: AppProfile) {
  current = profile;
}

export function useProfile(): AppProfile {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}
