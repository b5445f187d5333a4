/*
 * Ties one route name to its URL pattern and to a screen imported on demand.
 */
import type { Screens } from '@/core/navigation';

const states = { 'main.correctRecord': '/correctRecord?uid' } as const;

const screens: Screens<typeof states> = { 'main.correctRecord': () => import('./ClassTestsScreen.vue') };

export const classTests = { states, screens };
