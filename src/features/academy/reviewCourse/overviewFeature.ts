import type { Screens } from '@/core/navigation';

const states = { 'main.base': '/base?tabsID' } as const;

const screens: Screens<typeof states> = { 'main.base': () => import('./EntryScreen.vue') };

/** The parents' entry screen of the review course. */
export const courseOverview = { states, screens };
