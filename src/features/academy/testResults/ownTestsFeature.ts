import type { Screens } from '@/core/navigation';

const states = { 'main.studyRecord': '/studyRecord' } as const;

const screens: Screens<typeof states> = { 'main.studyRecord': () => import('./OwnTestsScreen.vue') };

/** The list of a pupil's own tests, to resume, self-score or review. */
export const ownTests = { states, screens };
