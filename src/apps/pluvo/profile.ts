import { link } from '@/core/navigation';
import type { AppProfile } from '@/core/profile';
import { firstState } from '@/features/account/launcherSignIn/firstState';
import { pupilApp } from '@/features/account/pupilSignIn/pupilApp';
import { features } from './features';
import { hosts } from './hosts';

export const pluvo: AppProfile = {
  ...pupilApp,
  name: 'pluvo',
  title: 'Pluvo',
  storagePrefix: 'pluvo:',
  hosts,
  pupil: { ...pupilApp.pupil, offer: link('main.buyIntroduce') },
  firstState,
  endsProcess: true,
  weChatEntry: '/index.php?r=parents/wechat/index',
  takesLauncherSession: true,
  shortestSplash: 0,
  features,
};
