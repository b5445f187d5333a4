import type { Screens } from '@/core/navigation';

const states = { 'main.studyRecord': '/studyRecord' } as const;

const screens: Screens<typeof states> = { 'main.studyRecord': () => import('./OwnTestsScreen.vue') };

/** Feature with the list of a pupil's own tests, from which the pupil can resume, self-score or review them. */
export const ownTests = { states, screens };
