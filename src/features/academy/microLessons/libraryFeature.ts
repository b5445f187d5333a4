import type { Screens } from '@/core/navigation';

const states = { 'main.resource': '/resource' } as const;

const screens: Screens<typeof states> = { 'main.resource': () => import('./LibraryScreen.vue') };

/** Feature with the screen on which a parent browses micro lessons by textbook chapter. */
export const lessonLibrary = { states, screens };
