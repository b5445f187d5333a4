import type { AppProfile } from '@/core/profile';
import { hosts } from './hosts';
import { JS_CONFIG } from './jsConfig';
import { enterMainShell } from './start/mainShell';
import { states } from './states';

export const marevo: AppProfile = {
  name: 'marevo',
  storagePrefix: '',
  hosts,
  requests: {
    timeout: 30_000,
    timeStamp: { get: true, post: true },
    userAgentSuffix: '',
  },
  states,
  shells: {
    single: { url: '/single' },
    main: { url: '/main', enter: enterMainShell },
  },
  screens: JS_CONFIG,
  subApps: [],
  homeState: 'main.home',
  signInState: 'single.login',
};
