import type { Screens } from '@/core/navigation';
import { liveCourseOptions, type LiveCourseOptions } from './options';

const states = {
  'main.teacherDetail': '/teacherDetail?id',
  'main.editComment': '/editComment?type',
  'main.liveCalendar': '/liveCalendar',
} as const;

const screens: Screens<typeof states> = {
  'main.teacherDetail': () => import('./TeacherScreen.vue'),
  'main.editComment': () => import('./CommentFormScreen.vue'),
  'main.liveCalendar': () => import('./CalendarScreen.vue'),
};

/**
 * The academy's live course: lessons, tasks, teachers and reviews. Each app
 * registers the course's main screen under its own state name.
 */
export function liveCourse(options: LiveCourseOptions) {
  liveCourseOptions.choose(options);
  return { states, screens, uncached: ['main.editComment', 'main.liveCalendar'] };
}
