import { createPinia, setActivePinia } from 'pinia';
import { beforeEach } from 'vitest';
import type { Settings } from '@/core/config/appConf';

window.appConf = {
  domain: 'https://classroom.test',
  domain_sv: 'https://academy.test',
  appKey: 'phone.parents',
  dataDBName: 'Marevo',
  appVersion: { version: '2.5.2.1952', no: 2521952, sno: 2521952, feature: '' },
  terminalType: 1,
  loginState: 'single.login',
} satisfies Partial<Settings>;

// Only now: the configuration is read when its module loads.
const { setProfile } = await import('@/core/profile');
const { configHost } = await import('@/core/config/appConf');
const { hosts } = await import('@/apps/marevo/hosts');

beforeEach(() => {
  window.localStorage.clear();
  delete window.deviceBridge;
  setProfile({
    name: 'marevo',
    storagePrefix: '',
    hosts,
    requests: { timeout: 30_000, timeStamp: { get: true, post: true }, userAgentSuffix: '' },
    states: [],
    shells: {},
    screens: {},
    subApps: ['pluvo', 'dremo', 'svapp', 'zor'],
    homeState: 'main.home',
    signInState: 'single.login',
  });
  configHost();
  setActivePinia(createPinia());
});
