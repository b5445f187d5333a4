import type { Screens } from '@/core/navigation';

const states = {
  'main.famousTeacher': '/famousTeacher',
  'main.tvTeacherSearch': '/tvTeacherSearch',
} as const;

const screens: Screens<typeof states> = {
  'main.famousTeacher': () => import('./CourseListScreen.vue'),
  'main.tvTeacherSearch': () => import('./CourseSearchScreen.vue'),
};

export const famousTeachers = { states, screens, uncached: ['main.famousTeacher', 'main.tvTeacherSearch'] };
