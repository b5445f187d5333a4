import type { Screens } from '@/core/navigation';

const states = { 'main.selvo': '/selvo?type' } as const;

const screens: Screens<typeof states> = { 'main.selvo': () => import('./MathCourseScreen.vue') };

/** The mathematics course, with links for finding weak points and strengthening them. */
export const mathCourse = { states, screens };
