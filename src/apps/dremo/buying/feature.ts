import type { Screens } from '@/core/navigation';

const states = {
  'main.buyIntroduce': '/buyIntroduce?type',
  'main.buyIntroduce365': '/buyIntroduce365',
  'main.buyAdd365': '/buyAdd365',
  'main.buyAdd': '/buyAdd?type&orderID&price&name&orderIDStr&offerCny',
  'main.parentBuyAdd': '/parentBuyAdd?type&orderID&price&name&orderIDStr&offerCny&items',
  'main.courseCard': '/courseCard?type',
} as const;

const screens: Screens<typeof states> = {
  'main.buyIntroduce': () => import('./CourseScreen.vue'),
  'main.buyIntroduce365': () => import('./MembershipScreen.vue'),
  'main.buyAdd365': () => import('@/features/money/membership/BuyMembershipScreen.vue'),
  'main.buyAdd': () => import('./OrderScreen.vue'),
  'main.parentBuyAdd': () => import('./ParentOrderScreen.vue'),
  'main.courseCard': () => import('./CardScreen.vue'),
};

export const buying = { states, screens, uncached: ['main.courseCard'] };
