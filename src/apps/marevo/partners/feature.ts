import type { Screens } from '@/core/navigation';

/** Entry points from partners' pages. Each signs in with the user's account at that partner. */
const states = {
  wxLogin: '/wxLogin?ssk&redirect',
  jvtLogin: '/jvtLogin?ssk&cuid&type',
  goodEducation: '/goodEducation',
  'single.otherLogin': '/otherLogin?outsideHost&title',
} as const;

const screens: Screens<typeof states> = {
  wxLogin: () => import('./WeChatEntry.vue'),
  jvtLogin: () => import('./SchoolEntry.vue'),
  goodEducation: () => import('./HostPageEntry.vue'),
  'single.otherLogin': () => import('./PartnerSignInScreen.vue'),
};

export const partners = { states, screens, uncached: ['wxLogin', 'jvtLogin', 'goodEducation'] };
