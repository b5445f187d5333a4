import { featureOptions } from '@/core/featureOptions';
import type { HostName } from '@/core/config/hosts';
import type { Link } from '@/core/navigation';
import { lengthRule, type PasswordRule } from '@/kits/people/verification/passwordRule';
import type { SendCodeOptions } from '@/kits/people/verification/sendCode';

export interface PasswordResetOptions {
  rule: PasswordRule;
  /** Takes the new password. */
  route: string;
  /** The platform's prefix, where it is not the usual one. */
  host?: HostName;
  /** What the form says to no account, and to one that is neither a phone number nor an e-mail address. */
  complaints: { missing: string; wrong: string };
  title?: string;
  /** What the user hears once it is set. */
  doneTip?: string;
  /** Where that leads, if not back to the sign-in form. */
  leadsTo?: () => Link;
  sending?: Pick<SendCodeOptions, 'throttle' | 'tellsSending'>;
}

export const passwordResetOptions = featureOptions<PasswordResetOptions>();

const anAccount = '请输入正确的手机号码或邮箱';

/** As pupils and teachers do it. */
export const usualReset: PasswordResetOptions = {
  rule: lengthRule,
  route: 'user/resetpwd',
  complaints: { missing: anAccount, wrong: anAccount },
};
