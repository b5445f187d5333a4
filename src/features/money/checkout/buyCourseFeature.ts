import type { Screens } from '@/core/navigation';

const states = {
  'main.buyAdd': '/buyAdd?type&orderID&price&name&orderIDStr&offerCny&items',
} as const;

const screens: Screens<typeof states> = {
  'main.buyAdd': () => import('./BuyCourseScreen.vue'),
};

export const buyCourse = { states, screens };
