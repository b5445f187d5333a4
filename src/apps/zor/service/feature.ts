import type { Screens } from '@/core/navigation';

const states = {
  'main.buyIntroduce365': '/buyIntroduce365',
  'main.buyAdd365': '/buyAdd365',
  'main.changeCourse': '/changeCourse?schoolTypeID',
  'main.exchangeRecords': '/exchangeRecords?schoolTypeID',
} as const;

const screens: Screens<typeof states> = {
  'main.buyIntroduce365': () => import('./MembershipScreen.vue'),
  'main.buyAdd365': () => import('./BuyMembershipScreen.vue'),
  'main.changeCourse': () => import('./CourseCardScreen.vue'),
  'main.exchangeRecords': () => import('./RedemptionsScreen.vue'),
};

/** Ways to unlock lessons: a membership for all of them, or a course card for one school stage. */
export const service = { states, screens, uncached: ['main.changeCourse'] };
