import { link } from '@/core/navigation';
import type { AppProfile } from '@/core/profile';
import { getAgreement, Role } from '@/core/session';
import { childOfParent, getClassroom } from '@/kits/pupil';
import { features } from './features';
import { hosts } from './hosts';
import { firstScreen } from './start/firstScreen';
import { enterMainShell } from './start/mainShell';
import { push } from './start/pushMessages';

export const marevo: AppProfile = {
  name: 'marevo',
  title: 'Marevo',
  storagePrefix: '',
  hosts,
  requests: {
    timeout: 30_000,
    timeStamp: { get: true, post: true },
    userAgentSuffix: '',
    deviceId: 'random',
    posts: ['user/signin'],
  },
  push,
  pupil: { ...childOfParent, offer: link('main.buyIntroduce', { type: 0 }) },
  resourceService: async () => (await getClassroom()).request,
  // A teacher may have a child at the school, and signs in here as its parent.
  treatsAllAs: Role.parent,
  keepsOfVideos: 'plays',
  terms: {
    name: '《Marevo用户服务协议与隐私政策》',
    title: '温馨提示',
    question: [
      '欢迎您使用Marevo！',
      '为了更好地保障您的个人权益，请仔细阅读《Marevo用户服务协议与隐私政策》条款，以便于了解我们如何向您提供服务，如何收集、使用、存储、共享个人信息。',
      '点击【同意】，表示您已阅读并同意相关协议条款，Marevo将尽全力保障您的合法权益并继续为您提供优质的产品和服务',
    ],
    load: getAgreement,
  },
  firstState: firstScreen,
  features,
  shells: {
    single: { url: '/single' },
    main: { url: '/main', enter: enterMainShell },
  },
  subApps: ['pluvo', 'dremo', 'svapp', 'zor'],
  homeState: 'main.home',
  signInState: 'single.login',
  weChatEntry: '?r=parents/wechat/index',
  takesLauncherSession: true,
};
