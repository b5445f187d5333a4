import type { Screens } from '@/core/navigation';

const states = { 'main.courseLive': '/courseLive' } as const;

const screens: Screens<typeof states> = { 'main.courseLive': () => import('./LiveCourseScreen.vue') };

/** The live course's page for parents. */
export const watchedLiveCourse = { states, screens };
