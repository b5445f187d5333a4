import type { Screens } from '@/core/navigation';

const states = { 'main.resource': '/resource' } as const;

const screens: Screens<typeof states> = { 'main.resource': () => import('./LibraryScreen.vue') };

/** The lessons of the chapter that a parent has chosen. */
export const lessonLibrary = { states, screens };
