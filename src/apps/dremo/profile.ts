import type { AppProfile } from '@/core/profile';
import { pupilApp } from '@/features/pupilSignIn/pupilApp';
import { features } from './features';
import { hosts } from './hosts';

const pupil = 1;

export const dremo: AppProfile = {
  ...pupilApp,
  name: 'dremo',
  storagePrefix: 'dremo:',
  hosts,
  admits: [pupil],
  features,
};
