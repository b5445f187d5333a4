import type { Screens } from '@/core/navigation';

const states = {
  'main.accountCheckout': '/accountCheckout',
  'main.accountCheckout2': '/accountCheckout2',
} as const;

const screens: Screens<typeof states> = {
  'main.accountCheckout': () => import('./AccountCheckScreen.vue'),
  'main.accountCheckout2': () => import('./SchoolCheckScreen.vue'),
};

/** What an account lacks before it is of use: a parent's a name and a child, everybody's a school. */
export const accountCheck = { states, screens, uncached: Object.keys(states) as (keyof typeof states)[] };
