import type { Screens } from '@/core/navigation';
import { microLessonsOptions, type MicroLessonsOptions } from './options';

const states = {
  'main.resourceSearch': '/resourceSearch',
  'main.video': '/video/:id?assignmentItemID',
  'main.space': '/space/:id?name&avatar&kind',
  'main.myFavor': '/myFavor',
  'main.browsingHistory': '/browsingHistory',
} as const;

const screens: Screens<typeof states> = {
  'main.resourceSearch': () => import('./SearchScreen.vue'),
  'main.video': () => import('./LessonScreen.vue'),
  'main.space': () => import('./AuthorScreen.vue'),
  'main.myFavor': () => import('./FavoritesScreen.vue'),
  'main.browsingHistory': () => import('./HistoryScreen.vue'),
};

/** Short videos to learn from. Where they are listed by is up to each app. */
export function microLessons(options: MicroLessonsOptions = {}) {
  microLessonsOptions.choose(options);
  // What has just been watched stands first.
  return { states, screens, uncached: ['main.browsingHistory'] };
}
