import type { Screens } from '@/core/navigation';

const states = {
  'main.notifSetting': '/notifSetting',
  'main.feedback': '/feedback',
} as const;

const screens: Screens<typeof states> = {
  'main.notifSetting': () => import('./NotificationScreen.vue'),
  'main.feedback': () => import('./FeedbackScreen.vue'),
};

export const settings = { states, screens, uncached: ['main.notifSetting'] };
