import type { Screens } from '@/core/navigation';

const states = {
  'main.courseIndex': '/courseIndex?id',
  'main.courseChapter': '/courseChapter?id&title',
  'main.chapterDetail': '/chapterDetail?teachCourseID&tagID&title',
  'main.teaExercises': '/teaExercises?data&index&infoData',
  'main.chapterReport': '/chapterReport?aeid&infoData',
  'main.helpDesk': '/helpDesk?data',
  'main.addTeaCourse': '/addTeaCourse',
  'main.purchaseTeaCourseSelection': '/purchaseTeaCourseSelection',
  'main.purchaseTeaCourse': '/purchaseTeaCourse?textId&teaId&title&cover&subject&version&schoolTypeName',
  'main.expensesRecord': '/expensesRecord',
} as const;

const screens: Screens<typeof states> = {
  'main.courseIndex': () => import('./CoursesScreen.vue'),
  'main.courseChapter': () => import('./ChaptersScreen.vue'),
  'main.chapterDetail': () => import('./ChapterScreen.vue'),
  'main.teaExercises': () => import('./PassScreen.vue'),
  'main.chapterReport': () => import('./PassReportScreen.vue'),
  'main.helpDesk': () => import('./HelpDeskScreen.vue'),
  'main.addTeaCourse': () => import('./AddCourseScreen.vue'),
  'main.purchaseTeaCourseSelection': () => import('./ShopScreen.vue'),
  'main.purchaseTeaCourse': () => import('./UnlockScreen.vue'),
  'main.expensesRecord': () => import('./CardsScreen.vue'),
};

/** Screens for the textbook courses, in which the pupil works through the knowledge points of a textbook, chapter by chapter. */
export const textbookCourse = {
  states,
  screens,
  uncached: [
    'main.chapterReport',
    'main.helpDesk',
    'main.addTeaCourse',
    'main.purchaseTeaCourseSelection',
    'main.purchaseTeaCourse',
    'main.expensesRecord',
  ],
};
