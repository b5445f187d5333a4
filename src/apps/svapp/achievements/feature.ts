import type { Screens } from '@/core/navigation';

const states = {
  'main.studyGrade': '/studyGrade',
  'main.studyGradeDetail': '/studyGradeDetail?id',
  'main.studyGradeReport': '/studyGradeReport?id&type',
  'main.studyTotalReport': '/studyTotalReport?id&type&aeid',
  'main.baseReport': '/baseReport?id',
  'main.enhanceReport': '/enhanceReport?id&aeid',
} as const;

const stageScreen = () => import('./StageScreen.vue');

const screens: Screens<typeof states> = {
  'main.studyGrade': () => import('./ChapterListScreen.vue'),
  'main.studyGradeDetail': () => import('./ChapterScreen.vue'),
  'main.studyGradeReport': stageScreen,
  'main.studyTotalReport': () => import('../review/ReportScreen.vue'),
  'main.baseReport': () => import('./ConsolidationScreen.vue'),
  'main.enhanceReport': stageScreen,
};

/** Screens that show the pupil's achievements in each chapter and in its learning stages. */
export const achievements = { states, screens };
