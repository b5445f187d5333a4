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

/** A new password for who has forgotten it, with a code that proves the account. */
export function passwordReset(options: PasswordResetOptions = usualReset) {
  passwordResetOptions.choose(options);
  return { states, screens };
}
