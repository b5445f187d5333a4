import type { AppProfile } from '@/core/profile';
import { enterClassroom } from '@/kits/family';
import { features } from './features';
import { hosts } from './hosts';
import { enterMainShell } from './start/mainShell';
import { push } from './start/pushMessages';

const parent = 3;

export const marevo: AppProfile = {
  name: 'marevo',
  storagePrefix: '',
  hosts,
  requests: {
    timeout: 30_000,
    timeStamp: { get: true, post: true },
    userAgentSuffix: '',
    deviceId: 'random',
  },
  push,
  resourceService: async () => (await enterClassroom()).request,
  accountType: parent,
  features,
  shells: {
    single: { url: '/single' },
    main: { url: '/main', enter: enterMainShell },
  },
  upcoming: () => import('./start/UpcomingScreen.vue'),
  // The academy's courses, textbook courses and service plans, and the membership.
  orderTypes: '2,10,7,17',
  invitesByName: true,
  subApps: [],
  homeState: 'main.home',
  signInState: 'single.login',
  backOnRoot: 'exit',
};
