import type { Screens } from '@/core/navigation';

const states = {
  'main.setTextbook': '/setTextbook',
  'main.chapter': '/chapter?index',
  // The same address: the history knows which of the two it stands for.
  'main.textbook': '/chapter',
} as const;

const screens: Screens<typeof states> = {
  'main.setTextbook': () => import('./TextbookSetScreen.vue'),
  'main.chapter': () => import('./ChapterScreen.vue'),
  'main.textbook': () => import('./TextbookScreen.vue'),
};

export const textbooks = { states, screens };
