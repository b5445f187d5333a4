import type { Screens } from '@/core/navigation';

const states = {
  'main.selvo': '/selvo',
  'main.examination': '/examination?type&title',
  'main.exerType': '/exerType?title',
  'main.mockExam': '/mockExam?title',
  'main.syncCourse': '/syncCourse?title',
} as const;

const screens: Screens<typeof states> = {
  'main.selvo': () => import('./MathCourseScreen.vue'),
  'main.examination': () => import('./ProgressScreen.vue'),
  'main.exerType': () => import('./ExerciseResultsScreen.vue'),
  'main.mockExam': () => import('./MockExamsScreen.vue'),
  'main.syncCourse': () => import('./TextbookCoursesScreen.vue'),
};

export const mathCourse = { states, screens, uncached: Object.keys(states) };
