import type { Screens } from '@/core/navigation';

const states = { 'main.textbook': '/textbook' } as const;
const screens: Screens<typeof states> = { 'main.textbook': () => import('./TextbooksScreen.vue') };

export const ownBooks = { states, screens };
