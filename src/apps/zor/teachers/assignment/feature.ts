import type { Screens } from '@/core/navigation';

const states = {
  'main.homeworkAssign': '/homeworkAssign',
  'main.share': '/share',
} as const;

const screens: Screens<typeof states> = {
  'main.homeworkAssign': () => import('./AssignScreen.vue'),
  'main.share': () => import('./PushScreen.vue'),
};

/** Screens on which a teacher assigns homework. The form for a micro lesson is uncached, so that it starts empty. */
export const assignment = { states, screens, uncached: ['main.share'] };
