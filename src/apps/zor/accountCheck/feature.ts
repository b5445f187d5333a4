import type { Screens } from '@/core/navigation';

const states = {
  'main.accountCheckout': '/accountCheckout',
  'main.accountCheckout2': '/accountCheckout2',
} as const;

const screens: Screens<typeof states> = {
  'main.accountCheckout': () => import('./AccountCheckScreen.vue'),
  'main.accountCheckout2': () => import('./SchoolCheckScreen.vue'),
};

/** Forms that complete an account before first use: a parent's name and child, and every user's school. */
export const accountCheck = { states, screens, uncached: Object.keys(states) as (keyof typeof states)[] };
