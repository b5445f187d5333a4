import type { Screens } from '@/core/navigation';

const states = { 'main.userRank': '/userRank' } as const;

const screens: Screens<typeof states> = { 'main.userRank': () => import('./RankingScreen.vue') };

export const ranking = { states, screens };
