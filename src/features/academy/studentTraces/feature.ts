import type { Screens } from '@/core/navigation';
import { Role, useUser } from '@/core/session';

const states = {
  'main.studentInfo': '/studentInfo',
  'main.stuSearch': '/stuSearch',
} as const;

const screens: Screens<typeof states> = {
  'main.studentInfo': () => import('./TracesScreen.vue'),
  'main.stuSearch': () => import('./SearchScreen.vue'),
};

const admits = () => (useUser().info?.utype ?? Role.teacher) === Role.teacher;

/** Screens that show teachers their students' progress in the academy's courses. */
export const studentTraces = { states, screens, admits, uncached: Object.keys(states) };
