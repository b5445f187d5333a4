import type { Screens } from '@/core/navigation';

const states = { 'main.studyRecord': '/studyRecord' } as const;

const screens: Screens<typeof states> = { 'main.studyRecord': () => import('./OwnTestsScreen.vue') };

/** A pupil's own tests: to go on with, to score or to read. */
export const ownTests = { states, screens };
