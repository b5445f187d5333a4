import type { Screens } from '@/core/navigation';
import { ordersOptions } from '@/features/money/orders/options';

const states = {
  'main.stuService': '/stuService',
  'main.servicePrivilege': '/servicePrivilege?i&j',
  'main.serviceDetail': '/serviceDetail',
  'main.servicePadDetail': '/servicePadDetail',
  'main.orderDetails': '/orderDetails?orderID&cny',
  'main.useCoupon': '/useCoupon?orderID',
  'main.myAccount': '/myAccount',
  'main.myAccountDetail': '/myAccount/detail',
} as const;

const screens: Screens<typeof states> = {
  'main.stuService': () => import('./OverviewScreen.vue'),
  'main.servicePrivilege': () => import('./PrivilegeScreen.vue'),
  'main.serviceDetail': () => import('./PlanListScreen.vue'),
  'main.servicePadDetail': () => import('./TabletScreen.vue'),
  'main.orderDetails': () => import('./OrderScreen.vue'),
  'main.useCoupon': () => import('./CouponScreen.vue'),
  'main.myAccount': () => import('./AccountScreen.vue'),
  'main.myAccountDetail': () => import('./CoinListScreen.vue'),
};

// Configure the shared order list without a filter on order types, so that it shows all orders.
ordersOptions.choose({});

/** Screens for buying a service plan (svapp's subscription) with money or coins, and for the pupil's coins and purchases. */
export const plans = { states, screens };
