import type { AppProfile } from '@/core/profile';
import type { StateName } from '@/core/navigation/types';
import { Role } from '@/core/session';
import { pupilApp } from '@/features/account/pupilSignIn/pupilApp';
import { features } from './features';
import { hosts } from './hosts';

/** Maps short screen names to states, for example `home` to `main.home`. Our other apps use the short names to open svapp's screens. */
const bareNames = (states: string[]) =>
  Object.fromEntries(states.map((state) => [state.split('.').at(-1), state as StateName]));

export const svapp: AppProfile = {
  ...pupilApp,
  name: 'svapp',
  title: 'Querlo·赢',
  storagePrefix: 'svapp:',
  hosts,
  requests: {
    timeout: 30_000,
    timeStamp: { get: false, post: false },
    userAgentSuffix: '',
    deviceId: { fixed: 'pelrik' },
    posts: ['user/signin', 'user/register', 'user/setPortraitsUrl'],
  },
  signingIn: { resumeFields: { rememberme: 1 } },
  push: undefined,
  tips: { noNetwork: '无法连接网络', pressAgain: '再按一次退出应用', unscored: '你未完成题目自评' },
  enlargement: { above: 420, width: 360, square: 1.6 },
  reportsInWords: true,
  documentsOpenIn: 'phoneReader',
  focusesForms: true,
  turnsVideos: true,
  hasGuidePerAccount: true,
  opensWithUpdate: true,
  packageFolder: 'download',
  admits: [Role.pupil],
  followsServer: ['uploads'],
  features,
  firstState: () => 'single.welcomePage',
  signInState: 'single.welcomePage',
  shells: { single: { url: '' }, main: { ...pupilApp.shells.main, url: '' } },
  outerNames: { ...bareNames(features.flatMap(({ states }) => Object.keys(states))), tabs: 'main.home' },
};
