import type { Screens } from '@/core/navigation';

const states = {
  'main.homeworkAssign': '/homeworkAssign',
  'main.share': '/share',
} as const;

const screens: Screens<typeof states> = {
  'main.homeworkAssign': () => import('./AssignScreen.vue'),
  'main.share': () => import('./PushScreen.vue'),
};

/** Homework that a teacher gives to classes. A new form begins empty. */
export const assignment = { states, screens, uncached: ['main.share'] };
