import type { Screens } from '@/core/navigation';

const states = { 'main.selvo': '/selvo?type' } as const;

const screens: Screens<typeof states> = { 'main.selvo': () => import('./MathCourseScreen.vue') };

/** The mathematics course: the ways to find weak points and to strengthen them. */
export const mathCourse = { states, screens };
