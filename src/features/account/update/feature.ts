import type { Screens } from '@/core/navigation';

const states = { 'main.checkUpdate': '/checkUpdate' } as const;

const screens: Screens<typeof states> = { 'main.checkUpdate': () => import('./UpdateScreen.vue') };

/** Feature for the manual update check. */
export const update = { states, screens };
