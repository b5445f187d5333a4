import type { Screens } from '@/core/navigation';

const states = { 'main.courseExchange': '/courseExchange' } as const;

const screens: Screens<typeof states> = { 'main.courseExchange': () => import('./CardScreen.vue') };

/** Unlocks the course with a purchased course card. */
export const courseCard = { states, screens };
