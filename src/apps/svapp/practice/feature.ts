import type { Screens } from '@/core/navigation';

const states = { 'main.reviewDetail': '/reviewDetail?tagID&type&module' } as const;

const screens: Screens<typeof states> = { 'main.reviewDetail': () => import('./AnalysisScreen.vue') };

/** What was answered in a finished practice. */
export const analyses = { states, screens };
