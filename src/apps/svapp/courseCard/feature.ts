import type { Screens } from '@/core/navigation';

const states = { 'main.courseExchange': '/courseExchange' } as const;

const screens: Screens<typeof states> = { 'main.courseExchange': () => import('./CardScreen.vue') };

/** A card from the shop opens the course. */
export const courseCard = { states, screens };
