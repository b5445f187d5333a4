import { featureOptions } from '@/core/featureOptions';
import type { HostName } from '@/core/config/hosts';
import type { Link } from '@/core/navigation';
import { lengthRule, type PasswordRule } from '@/kits/people/verification/passwordRule';
import type { SendCodeOptions } from '@/kits/people/verification/sendCode';

export interface PasswordResetOptions {
  rule: PasswordRule;
  /** The route that sets the new password. */
  route: string;
  /** The host constant for the requests, if it isn't the default one. */
  host?: HostName;
  /** Error messages for the account field: `missing` if it is empty, `wrong` if it is neither a phone number nor an e-mail address. */
  complaints: { missing: string; wrong: string };
  title?: string;
  /** Toast shown once the password is set. */
  doneTip?: string;
  /** The screen to open afterwards; by default the sign-in form. */
  leadsTo?: () => Link;
  sending?: Pick<SendCodeOptions, 'throttle' | 'tellsSending'>;
}

export const passwordResetOptions = featureOptions<PasswordResetOptions>();

const anAccount = '请输入正确的手机号码或邮箱';

/** Default options, used for pupils and teachers. */
export const usualReset: PasswordResetOptions = {
  rule: lengthRule,
  route: 'user/resetpwd',
  complaints: { missing: anAccount, wrong: anAccount },
};
