import type { Screens } from '@/core/navigation';

const states = {
  'main.studentInfo': '/studentInfo',
  'main.stuSearch': '/stuSearch',
} as const;

const screens: Screens<typeof states> = {
  'main.studentInfo': () => import('./TracesScreen.vue'),
  'main.stuSearch': () => import('./SearchScreen.vue'),
};

/** For teachers: how far their students have come in the academy's courses. */
export const studentTraces = { states, screens, uncached: Object.keys(states) };
