import type { Screens } from '@/core/navigation';

const states = {
  'main.teaWeekPerformance': '/teaWeekPerformance',
  'main.teaWpGo': '/teaWpGo',
} as const;

const screens: Screens<typeof states> = {
  'main.teaWeekPerformance': () => import('./SentAppraisalsScreen.vue'),
  'main.teaWpGo': () => import('./WriterScreen.vue'),
};

/** What teachers write to parents about their children, and what parents answer. */
export const teacherAppraisals = { states, screens };
