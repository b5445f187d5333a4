import { appConf } from '@/core/config/appConf';
import type { AppProfile } from '@/core/profile';
import { Role } from '@/core/session';
import { pupilApp } from '@/features/account/pupilSignIn/pupilApp';
import { needsWelcome } from '@/features/account/welcome/needsWelcome';
import { getClassroom } from '@/kits/pupil';
import { withClassroomNumbers } from './classroomNumbers';
import { features } from './features';
import { hosts } from './hosts';
import { outerNames } from './outerNames';
import { pupil } from './pupil';
import { push } from './push';

export const zor: AppProfile = {
  ...pupilApp,
  name: 'zor',
  title: 'Zor',
  storagePrefix: 'zor:',
  hosts,
  requests: {
    timeout: 30_000,
    timeStamp: { get: true, post: false },
    userAgentSuffix: ` appVersion/${appConf.appVersion?.version}`,
    deviceId: 'phone',
    posts: ['user/signin', 'user/setPortraitsUrl'],
  },
  firstState: () => (needsWelcome() ? 'single.welcomePage' : 'single.login'),
  signingIn: { resumeRoute: 'user/SigninBySsk', fields: { type: 1 }, complete: withClassroomNumbers },
  uploadsAsAccount: true,
  push,
  pupil,
  resourceService: async () => (await getClassroom()).request,
  paperRoute: 'resource/examDetailV2',
  keepsOfVideos: undefined,
  documentsOpenIn: 'otherApp',
  lessonsOf: 'pupil',
  hasWholeRates: true,
  admits: Object.values(Role),
  followsServer: ['uploads', 'push'],
  features,
  subApps: [],
  outerNames,
  countsQuestions: true,
  keepsExercises: true,
  labelsItemKinds: true,
  joinsScans: true,
  longestRecording: 59,
  turnsVideos: true,
};
