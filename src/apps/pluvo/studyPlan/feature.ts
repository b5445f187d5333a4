import type { Screens } from '@/core/navigation';

const states = { 'main.studyPlan': '/studyPlan?scheduleID&aeid&type' } as const;

const screens: Screens<typeof states> = { 'main.studyPlan': () => import('./StudyPlanScreen.vue') };

/** The screen for setting the pupil's study pace in the review course. */
export const studyPlan = { states, screens, uncached: Object.keys(states) };
