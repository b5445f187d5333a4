import type { Screens } from '@/core/navigation';

const states = {
  'main.buyIntroduce': '/buyIntroduce',
  'main.buyAdd': '/buyAdd?type&orderID&price&name&orderIDStr&offerCny',
} as const;

const screens: Screens<typeof states> = {
  'main.buyIntroduce': () => import('./OfferScreen.vue'),
  'main.buyAdd': () => import('./BuyScreen.vue'),
};

export const buying = { states, screens };
