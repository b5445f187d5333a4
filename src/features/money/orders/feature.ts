import type { Screens } from '@/core/navigation';
import { ordersOptions, type OrdersOptions } from './options';

const states = {
  'main.mineOrder': '/mineOrder',
  'main.order': '/order?orderID',
} as const;

const screens: Screens<typeof states> = {
  'main.mineOrder': () => import('./OrderListScreen.vue'),
  'main.order': () => import('./OrderScreen.vue'),
};

/** Feature for the list and details of an account's paid orders. */
export function orders(options: OrdersOptions) {
  ordersOptions.choose(options);
  return { states, screens };
}
