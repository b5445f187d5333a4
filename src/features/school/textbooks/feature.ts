import type { Screens } from '@/core/navigation';

const states = {
  'main.setTextbook': '/setTextbook',
  'main.chapter': '/chapter?index',
  // Has the same URL path as `main.chapter`. The history entry stores the state name, which tells the two apart.
  'main.textbook': '/chapter',
} as const;

const screens: Screens<typeof states> = {
  'main.setTextbook': () => import('./TextbookSetScreen.vue'),
  'main.chapter': () => import('./ChapterScreen.vue'),
  'main.textbook': () => import('./TextbookScreen.vue'),
};

export const textbooks = { states, screens };
