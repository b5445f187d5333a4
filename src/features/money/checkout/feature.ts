import type { Screens } from '@/core/navigation';

const states = {
  'main.buyAddAddress': '/buyAddAddress',
} as const;

const screens: Screens<typeof states> = {
  'main.buyAddAddress': () => import('./AddressScreen.vue'),
};

/** What every `CheckoutScreen` needs beside it. */
export const checkout = { states, screens };
