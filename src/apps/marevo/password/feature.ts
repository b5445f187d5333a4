import type { Screens } from '@/core/navigation';

const states = {
  'single.forgetPwd': '/forgetPwd',
  'single.resetPwd': '/resetPwd?account&code',
  'main.setPwd': '/setPwd?force&type&wxInfo',
  'main.resetChildrenPwd': '/resetChildrenPwd?uid',
} as const;

const screens: Screens<typeof states> = {
  'single.forgetPwd': () => import('./ForgottenPasswordScreen.vue'),
  'single.resetPwd': () => import('./NewPasswordScreen.vue'),
  'main.setPwd': () => import('./SetPasswordScreen.vue'),
  'main.resetChildrenPwd': () => import('./ChildPasswordScreen.vue'),
};

export const password = { states, screens };
