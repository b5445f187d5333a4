import type { Screens } from '@/core/navigation';

const states = {
  'main.notice': '/notice',
  'main.noticeDetail': '/noticeDetail/:_id?isParent',
} as const;

const screens: Screens<typeof states> = {
  'main.notice': () => import('./NoticeListScreen.vue'),
  'main.noticeDetail': () => import('./NoticeScreen.vue'),
};

export const notices = { states, screens };
