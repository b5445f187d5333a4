import type { Screens } from '@/core/navigation';

const states = {
  'main.buyAddAddress': '/buyAddAddress',
} as const;

const screens: Screens<typeof states> = {
  'main.buyAddAddress': () => import('./AddressScreen.vue'),
};

/** Feature for the postal address screen. Every app that uses `CheckoutScreen` must list it. */
export const checkout = { states, screens };
