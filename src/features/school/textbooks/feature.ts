import type { Screens } from '@/core/navigation';

const states = {
  'main.setTextbook': '/setTextbook',
  'main.chapter': '/chapter?index',
  // Shares its path with `main.chapter`; the history entry records which of the two states is meant.
  'main.textbook': '/chapter',
} as const;

const screens: Screens<typeof states> = {
  'main.setTextbook': () => import('./TextbookSetScreen.vue'),
  'main.chapter': () => import('./ChapterScreen.vue'),
  'main.textbook': () => import('./TextbookScreen.vue'),
};

export const textbooks = { states, screens };
