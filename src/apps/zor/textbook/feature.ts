import type { Screens } from '@/core/navigation';

const states = {
  'main.chapterSetting': '/chapterSetting',
  'main.textbookSelect': '/textbookSelect?from',
} as const;

const screens: Screens<typeof states> = {
  'main.chapterSetting': () => import('./ChapterScreen.vue'),
  'main.textbookSelect': () => import('@/features/textbooks/TextbookScreen.vue'),
};

/** The textbook and the chapter that teachers plan and assign for. */
export const textbook = { states, screens };
