import 'fake-indexeddb/auto';
import { createPinia, setActivePinia } from 'pinia';
import { afterAll, beforeEach, expect, vi } from 'vitest';
import type { Settings } from '@/core/config/appConf';
import type { HostRow } from '@/core/config/hosts';
import type { Attempt } from '@/core/requests/transport';
import type { SubApp } from '@/core/profile';
import { platform } from './platform';

vi.mock('@/core/requests/transport', async (original) => ({
  ...(await original<object>()),
  attempt: (call: Attempt) => platform.take(call),
}));

window.appConf = {
  domain: 'https://classroom.test',
  domain_sv: 'https://academy.test',
  appKey: 'phone.parents',
  dataDBName: 'Marevo',
  appVersion: { version: '2.5.2.1952', no: 2521952, sno: 2521952, feature: '' },
  terminalType: 1,
  loginState: 'single.login',
} satisfies Partial<Settings>;

// Import these only after `appConf` is set, because the configuration is read when its module loads.
const { setAppProfile } = await import('@/core/profile');
const { configHost } = await import('@/core/config/appConf');
const { requestSV } = await import('@/core/requests');
const { lokiService } = await import('@/core/storage');
const { childOfParent, ownPupil } = await import('@/kits/pupil');

/** Loaders for each app's hosts. A sub-app's tests use that sub-app's hosts, and all other tests use the main app's. */
const allHosts = import.meta.glob<{ hosts: HostRow[] }>('../src/apps/*/hosts.ts');
const app = /\/src\/apps\/(\w+)\//.exec(expect.getState().testPath ?? '')?.[1] ?? 'marevo';
const { hosts } = await allHosts[`../src/apps/${app}/hosts.ts`]!();

beforeEach(() => {
  lokiService.closeUserDB();
  window.localStorage.clear();
  window.sessionStorage.clear();
  platform.reset();
  delete window.deviceBridge;
  setAppProfile({
    name: app as SubApp | 'marevo',
    title: app,
    storagePrefix: '',
    hosts,
    requests: { timeout: 30_000, timeStamp: { get: true, post: true }, userAgentSuffix: '', deviceId: 'random' },
    push: { announcedId: ({ uid }) => uid },
    pupil:
      app === 'marevo'
        ? { ...childOfParent, offer: { state: 'main.buyIntroduce', params: { type: 0 } } }
        : { ...ownPupil },
    resourceService: async () => requestSV,
    features: [],
    shells: {},
    keepsOfVideos: 'plays',
    terms: { name: '《协议》', title: '', question: [], load: async () => '' },
    firstState: () => 'single.login',
    subApps: ['pluvo', 'dremo', 'svapp', 'zor'],
    homeState: 'main.home',
    signInState: 'single.login',
  });
  configHost();
  setActivePinia(createPinia());
});

// Close the page, because a load or timer that outlives its test file fails the run when it finds no `document`.
afterAll(async () => {
  await vi.dynamicImportSettled();
  document.body.replaceChildren();
});
