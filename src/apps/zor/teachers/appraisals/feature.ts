import type { Screens } from '@/core/navigation';

const states = {
  'main.teaWeekPerformance': '/teaWeekPerformance',
  'main.teaWpGo': '/teaWpGo',
} as const;

const screens: Screens<typeof states> = {
  'main.teaWeekPerformance': () => import('./SentAppraisalsScreen.vue'),
  'main.teaWpGo': () => import('./WriterScreen.vue'),
};

/** Teachers' appraisals of children, sent to the parents, and the parents' replies. */
export const teacherAppraisals = { states, screens };
