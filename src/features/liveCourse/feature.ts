import type { Screens } from '@/core/navigation';

const states = {
  'main.courseLive': '/courseLive',
  'main.teacherDetail': '/teacherDetail?id',
  'main.editComment': '/editComment',
  'main.liveCalendar': '/liveCalendar',
} as const;

const screens: Screens<typeof states> = {
  'main.courseLive': () => import('./LiveCourseScreen.vue'),
  'main.teacherDetail': () => import('./TeacherScreen.vue'),
  'main.editComment': () => import('./CommentFormScreen.vue'),
  'main.liveCalendar': () => import('./CalendarScreen.vue'),
};

export const liveLessons = { states, screens, uncached: ['main.teacherDetail', 'main.editComment', 'main.liveCalendar'] };
