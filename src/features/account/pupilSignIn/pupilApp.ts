import type { AppProfile } from '@/core/profile';
import { requestSV } from '@/core/requests';
import { sessions } from '@/core/session';
import { enterSignedIn } from '@/core/start/signedIn';
import { ownPupil } from '@/kits/pupil';
// This import adds `keepsOfVideos` to the `AppProfile` type, so that the setting below compiles even in an app that shows no videos.
import type {} from '@/kits/resources/openResource';

/** Profile settings shared by the pupils' apps. */
export const pupilApp = {
  requests: {
    timeout: 20_000,
    timeStamp: { get: false, post: false },
    userAgentSuffix: '',
    deviceId: 'phone',
    postSuffix: '&_t=t',
    posts: ['user/signin'],
    extraPostFields: () => ({ authssk: sessions.ssk }),
  },
  push: { announcedId: ({ id, uid }) => id ?? uid },
  pupil: ownPupil,
  resourceService: async () => requestSV,
  keepsOfVideos: 'position',
  packageFolder: 'update',
  terms: {
    name: '《免责声明与软件许可协议》',
    title: '免责声明',
    question: [
      '请您务必先仔细阅读并充分理解《免责声明与软件许可协议》。点击同意，即代表您已阅读并同意；如果您不同意，会被强制停止使用本应用。',
    ],
    load: async () => (await import('./agreement.html?raw')).default,
  },
  firstState: () => 'single.login',
  shells: {
    single: { url: '/single' },
    main: { url: '/main', enter: enterSignedIn },
  },
  subApps: ['pluvo', 'dremo', 'svapp', 'zor'],
  homeState: 'main.home',
  signInState: 'single.login',
} satisfies Partial<AppProfile>;
