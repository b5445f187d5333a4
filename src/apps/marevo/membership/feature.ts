import type { Screens } from '@/core/navigation';

const states = {
  'main.buyIntroduce365': '/buyIntroduce365',
  'main.buyAdd365': '/buyAdd365',
} as const;

const screens: Screens<typeof states> = {
  'main.buyIntroduce365': () => import('./MembershipScreen.vue'),
  'main.buyAdd365': () => import('@/features/money/membership/BuyMembershipScreen.vue'),
};

export const membership = { states, screens };
