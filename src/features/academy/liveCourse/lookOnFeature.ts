import type { Screens } from '@/core/navigation';

const states = { 'main.courseLive': '/courseLive' } as const;

const screens: Screens<typeof states> = { 'main.courseLive': () => import('./LiveCourseScreen.vue') };

/** Feature with the live course's main screen, for parents. */
export const watchedLiveCourse = { states, screens };
