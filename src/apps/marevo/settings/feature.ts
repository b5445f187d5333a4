import type { Screens } from '@/core/navigation';

const states = {
  'main.notifSetting': '/notifSetting',
  'main.checkUpdate': '/checkUpdate',
  'main.feedback': '/feedback',
} as const;

const screens: Screens<typeof states> = {
  'main.notifSetting': () => import('./NotificationScreen.vue'),
  'main.checkUpdate': () => import('@/features/update/UpdateScreen.vue'),
  'main.feedback': () => import('./FeedbackScreen.vue'),
};

export const settings = { states, screens, uncached: ['main.notifSetting'] };
