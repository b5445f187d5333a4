import type { Screens } from '@/core/navigation';

const states = {
  'main.messageList': '/messageList',
  'main.contactDetail': '/contactDetail/:uid',
} as const;

const screens: Screens<typeof states> = {
  'main.messageList': () => import('./MessageHubScreen.vue'),
  'main.contactDetail': () => import('./ContactScreen.vue'),
};

export const messageHub = { states, screens, uncached: ['main.messageList'] };
