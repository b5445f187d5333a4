import type { Screens } from '@/core/navigation';
import { passwordResetOptions, usualReset, type PasswordResetOptions } from './options';

const states = {
  'single.forgetPwd': '/forgetPwd',
  'single.resetPwd': '/resetPwd?account&code',
} as const;

const screens: Screens<typeof states> = {
  'single.forgetPwd': () => import('./ForgottenPasswordScreen.vue'),
  'single.resetPwd': () => import('./NewPasswordScreen.vue'),
};

/** Feature for resetting a forgotten password with a verification code. */
export function passwordReset(options: PasswordResetOptions = usualReset) {
  passwordResetOptions.choose(options);
  return { states, screens };
}
