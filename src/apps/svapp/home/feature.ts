import type { Screens } from '@/core/navigation';

const states = { 'main.home': '/tabs' } as const;

const screens: Screens<typeof states> = { 'main.home': () => import('./HomeScreen.vue') };

export const home = { states, screens };
