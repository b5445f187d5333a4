import type { Screens } from '@/core/navigation';

const states = {
  'main.myResource': '/myResource',
  'main.resourceCourse': '/resourceCourse/:courseId',
} as const;

const screens: Screens<typeof states> = {
  'main.myResource': () => import('./OwnResourcesScreen.vue'),
  'main.resourceCourse': () => import('./CourseScreen.vue'),
};

/** Screens for the user's uploaded and favourite resources, and for the lessons of a course. */
export const resources = { states, screens };
