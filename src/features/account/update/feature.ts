import type { Screens } from '@/core/navigation';

const states = { 'main.checkUpdate': '/checkUpdate' } as const;

const screens: Screens<typeof states> = { 'main.checkUpdate': () => import('./UpdateScreen.vue') };

/** A newer version, asked for by hand. */
export const update = { states, screens };
