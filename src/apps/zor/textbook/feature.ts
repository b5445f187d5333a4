import type { Screens } from '@/core/navigation';

const states = {
  'main.chapterSetting': '/chapterSetting?from',
  'main.textbookSelect': '/textbookSelect?from',
  'main.eTextbook': '/eTextbook',
} as const;

const screens: Screens<typeof states> = {
  'main.chapterSetting': () => import('./ChapterScreen.vue'),
  'main.textbookSelect': () => import('./TextbookSelectScreen.vue'),
  'main.eTextbook': () => import('./ETextbookScreen.vue'),
};

/** Screens for choosing the current textbook and chapter, and for reading the book's pages. */
export const textbook = { states, screens, uncached: ['main.eTextbook'] };
