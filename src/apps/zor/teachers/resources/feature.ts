import type { Screens } from '@/core/navigation';

const states = {
  'main.myResource': '/myResource',
  'main.resourceCourse': '/resourceCourse/:courseId',
} as const;

const screens: Screens<typeof states> = {
  'main.myResource': () => import('./OwnResourcesScreen.vue'),
  'main.resourceCourse': () => import('./CourseScreen.vue'),
};

/** The user's own teaching resources. */
export const resources = { states, screens };
