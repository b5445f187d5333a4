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

/** Micro lessons: short teaching videos. Each app supplies its own screen for browsing them. */
export function microLessons(options: MicroLessonsOptions = {}) {
  microLessonsOptions.choose(options);
  // Don't cache the history screen, so that the lesson just watched appears at its top.
  return { states, screens, uncached: ['main.browsingHistory'] };
}
