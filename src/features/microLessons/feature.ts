import type { Screens } from '@/core/navigation';

const states = {
  'main.resource': '/resource',
  'main.resourceSearch': '/resourceSearch',
  'main.video': '/video/:id',
  'main.space': '/space/:id',
  'main.myFavor': '/myFavor',
  'main.browsingHistory': '/browsingHistory',
} as const;

const screens: Screens<typeof states> = {
  'main.resource': () => import('./LibraryScreen.vue'),
  'main.resourceSearch': () => import('./SearchScreen.vue'),
  'main.video': () => import('./LessonScreen.vue'),
  'main.space': () => import('./AuthorScreen.vue'),
  'main.myFavor': () => import('./FavoritesScreen.vue'),
  'main.browsingHistory': () => import('./HistoryScreen.vue'),
};

export const microLessons = { states, screens, uncached: ['main.myFavor', 'main.browsingHistory'] };
