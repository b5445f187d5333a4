import type { Screens } from '@/core/navigation';

const states = {
  'main.setPwd': '/setPwd?force&type&wxInfo',
  'main.resetChildrenPwd': '/resetChildrenPwd?uid',
} as const;

const screens: Screens<typeof states> = {
  'main.setPwd': () => import('./SetPasswordScreen.vue'),
  'main.resetChildrenPwd': () => import('./ChildPasswordScreen.vue'),
};

export const password = { states, screens };
