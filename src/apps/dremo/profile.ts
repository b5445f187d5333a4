import { link } from '@/core/navigation';
import type { AppProfile } from '@/core/profile';
import { Role } from '@/core/session';
import { pupilApp } from '@/features/account/pupilSignIn/pupilApp';
import { features } from './features';
import { hosts } from './hosts';
import { enterMain } from './webEntry';

export const dremo: AppProfile = {
  ...pupilApp,
  name: 'dremo',
  title: 'Dremo',
  storagePrefix: 'dremo:',
  hosts,
  pupil: { ...pupilApp.pupil, offer: link('main.buyIntroduce', { type: 0 }) },
  admits: [Role.pupil],
  endsProcess: true,
  weChatEntry: '/index.php?r=parents/wechat/index',
  takesLauncherSession: true,
  namesTabletStore: true,
  features,
  shells: { ...pupilApp.shells, main: { url: '/main', enter: enterMain } },
};
