import type { Screens } from '@/core/navigation';

/** Ways in from the pages of others: each takes over who is signed in there. */
const states = {
  'wxLogin': '/wxLogin?ssk&redirect',
  'jvtLogin': '/jvtLogin?ssk&cuid&type',
  'goodEducation': '/goodEducation',
  'single.otherLogin': '/otherLogin?outsideHost&title',
} as const;

const screens: Screens<typeof states> = {
  'wxLogin': () => import('./WeChatEntry.vue'),
  'jvtLogin': () => import('./SchoolEntry.vue'),
  'goodEducation': () => import('./HostPageEntry.vue'),
  'single.otherLogin': () => import('./PartnerSignInScreen.vue'),
};

export const partners = { states, screens, uncached: ['wxLogin', 'jvtLogin', 'goodEducation'] };
