import type { Screens } from '@/core/navigation';

const states = {
  'main.buyIntroduce': '/buyIntroduce?type',
  'main.joinedCourses': '/joinedCourses',
} as const;

const screens: Screens<typeof states> = {
  'main.buyIntroduce': () => import('./CourseScreen.vue'),
  'main.joinedCourses': () => import('./JoinedCoursesScreen.vue'),
};

export const courses = { states, screens, followsPupil: ['main.joinedCourses'] };
