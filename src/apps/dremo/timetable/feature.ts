import type { Screens } from '@/core/navigation';

const states = { 'main.timeTable': '/timeTable' } as const;

const screens: Screens<typeof states> = { 'main.timeTable': () => import('./TimetableScreen.vue') };

export const timetable = { states, screens, uncached: ['main.timeTable'] };
