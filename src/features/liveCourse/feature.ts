/*
 * Builds the live course's routes for an app that passes in its own options; the route tables
 * themselves are the same for every caller.
 */
import type { Screens } from '@/core/navigation';
import { liveCourseOptions, type LiveCourseOptions } from './options';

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

/** The academy's live course: its lessons, tasks, teachers and comments. */
export function liveCourse(options: LiveCourseOptions) {
  // The screens are imported only when their functions run, so the options are set before that.
  liveCourseOptions.choose(options);
  // The names in `uncached` must match keys of `states`; `main.courseLive` is left out.
  return { states, screens, uncached: ['main.teacherDetail', 'main.editComment', 'main.liveCalendar'] };
}
