import type { Screens } from '@/core/navigation';

const states = { 'main.selvo': '/selvo?type' } as const;

const screens: Screens<typeof states> = { 'main.selvo': () => import('./MathCourseScreen.vue') };

/** The start screen of the mathematics course, with links for finding weak knowledge points and for practising them. */
export const mathCourse = { states, screens };
