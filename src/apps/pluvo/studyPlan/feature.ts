import type { Screens } from '@/core/navigation';

const states = { 'main.studyPlan': '/studyPlan?scheduleID&aeid&type' } as const;

const screens: Screens<typeof states> = { 'main.studyPlan': () => import('./StudyPlanScreen.vue') };

/** How fast a pupil means to go through the review course. */
export const studyPlan = { states, screens, uncached: Object.keys(states) };
