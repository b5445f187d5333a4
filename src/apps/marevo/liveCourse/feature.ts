/*
 * Pairs the live course addresses with screens from the shared kit, each loaded on demand. Every
 * state except `main.courseLive` is also listed in `uncached`.
 */
import type { Screens } from '@/core/navigation';

const states = {
  'main.courseLive': '/courseLive',
  'main.teacherDetail': '/teacherDetail?id',
  'main.editComment': '/editComment',
  'main.liveCalendar': '/liveCalendar',
} as const;

const screens: Screens<typeof states> = {
  'main.courseLive': () => import('@/kits/liveCourse/LiveCourseScreen.vue'),
  'main.teacherDetail': () => import('@/kits/liveCourse/TeacherScreen.vue'),
  'main.editComment': () => import('@/kits/liveCourse/CommentFormScreen.vue'),
  'main.liveCalendar': () => import('@/kits/liveCourse/CalendarScreen.vue'),
};

export const liveLessons = { states, screens, uncached: ['main.teacherDetail', 'main.editComment', 'main.liveCalendar'] };
