import type { Screens } from '@/core/navigation';

const states = { 'main.app': '/app' } as const;

const screens: Screens<typeof states> = { 'main.app': () => import('./AppListScreen.vue') };

export const tablet = { states, screens };
