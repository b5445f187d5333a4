import type { Screens } from '@/core/navigation';

const states = {
  'main.mineOrder': '/mineOrder',
  'main.order': '/order?orderID',
} as const;

const screens: Screens<typeof states> = {
  'main.mineOrder': () => import('./OrderListScreen.vue'),
  'main.order': () => import('./OrderScreen.vue'),
};

/** What an account has paid for. Any app takes it into its list of features; the profile says which goods. */
export const orders = { states, screens };
