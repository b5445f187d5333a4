import type { AppProfile } from '@/core/profile';
import { pupilApp } from '@/features/account/pupilSignIn/pupilApp';
import { features } from './features';
import { hosts } from './hosts';
import { enterMain } from './webEntry';

const pupil = 1;

export const dremo: AppProfile = {
  ...pupilApp,
  name: 'dremo',
  title: 'Dremo',
  storagePrefix: 'dremo:',
  hosts,
  admits: [pupil],
  endsProcess: true,
  features,
  shells: { ...pupilApp.shells, main: { url: '/main', enter: enterMain } },
};
