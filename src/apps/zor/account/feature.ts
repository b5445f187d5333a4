import type { Screens } from '@/core/navigation';

const states = {
  'main.myInfo': '/myInfo',
  'main.phone': '/phone',
  'main.email': '/email',
  'main.password': '/password?force',
  'main.setChild': '/setChild',
  'main.addChild': '/addChild',
  'main.myQrCode': '/myQrCode',
  'main.feedback': '/feedback',
} as const;

const screens: Screens<typeof states> = {
  'main.myInfo': () => import('./ProfileScreen.vue'),
  'main.phone': () => import('./PhoneScreen.vue'),
  'main.email': () => import('./EmailScreen.vue'),
  'main.password': () => import('@/features/account/profile/PasswordScreen.vue'),
  'main.setChild': () => import('./RelativesScreen.vue'),
  'main.addChild': () => import('./AddRelativeScreen.vue'),
  'main.myQrCode': () => import('./OwnCodeScreen.vue'),
  'main.feedback': () => import('./FeedbackScreen.vue'),
};

/** The account screens: profile, phone, e-mail, password, relatives, QR code and feedback. */
export const account = { states, screens, uncached: ['main.password'] };
