import type { Screens } from '@/core/navigation';
import { noticeOptions, type NoticeOptions } from './options';

const states = {
  'main.notice': '/notice',
  'main.noticeDetail': '/noticeDetail/:_id?isParent',
} as const;

const screens: Screens<typeof states> = {
  'main.notice': () => import('./NoticeListScreen.vue'),
  'main.noticeDetail': () => import('./NoticeScreen.vue'),
};

/** Feature for notices from the school and its teachers. */
export function notices(options: NoticeOptions) {
  noticeOptions.choose(options);
  return { states, screens };
}
