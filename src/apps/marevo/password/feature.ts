import type { Screens } from '@/core/navigation';
import { passwordReset } from '@/features/account/passwordReset/feature';
import { parentRule } from '@/kits/people/verification/passwordRule';

const states = {
  'main.setPwd': '/setPwd?force&type&wxInfo',
  'main.resetChildrenPwd': '/resetChildrenPwd?uid',
} as const;

const screens: Screens<typeof states> = {
  'main.setPwd': () => import('./SetPasswordScreen.vue'),
  'main.resetChildrenPwd': () => import('./ChildPasswordScreen.vue'),
};

export const password = { states, screens };

/** The password reset for parents, opened from the sign-in screen. */
export const forgottenPassword = passwordReset({
  rule: parentRule,
  route: 'user/resetPwdV2',
  host: 'T_HOST',
  complaints: { missing: '请输入账号', wrong: '必须为邮箱或手机号' },
  sending: { throttle: 'tip', tellsSending: true },
});
