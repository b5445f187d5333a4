import type { Screens } from '@/core/navigation';

const states = {
  'main.hasChild': '/hasChild',
  'main.addChild': '/addChild',
  'main.regChildStep1': '/regChildStep1',
  'main.regChildStep2': '/regChildStep2?sex&name&gradeID&areaID&peopleSub',
  'main.qrCodeRelate': '/qrCodeRelate?code',
  'main.myQrCode': '/myQrCode',
} as const;

const screens: Screens<typeof states> = {
  'main.hasChild': () => import('./AddChildScreen.vue'),
  'main.addChild': () => import('./BindByPasswordScreen.vue'),
  'main.regChildStep1': () => import('./NewChildScreen.vue'),
  'main.regChildStep2': () => import('./NewChildPhoneScreen.vue'),
  'main.qrCodeRelate': () => import('./BindScannedScreen.vue'),
  'main.myQrCode': () => import('./OwnCodeScreen.vue'),
};

export const addChild = { states, screens, followsPupil: Object.keys(states) };
