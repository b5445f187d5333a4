import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ReplyEnvelope } from '@/core/requests';
import type { PasswordRule } from '@/kits/people/verification/passwordRule';

export interface RegistrationOptions {
  /** Screen title for invited users. */
  invitedTitle: string;
  /** Error message for input that is neither a phone number nor an e-mail address. */
  wrongAccount?: string;
  /** A screen to show after registering, before the account's usual first screen. */
  next?: () => Link;
  /** Custom password rule, e.g. with another length. */
  password?: Pick<PasswordRule, 'hint' | 'allows' | 'refusal'>;
  /** If true, the password has to be typed twice. */
  repeatsPassword?: boolean;
  /** `'everybody'` lets all users register with an e-mail address; by default only pupils can. */
  byEmail?: 'everybody';
  /**
   * If true, the verification code is typed into an ordinary field instead of four
   * digit boxes. For platforms whose codes have another length.
   */
  typesCode?: boolean;
  /** Called right after registering, e.g. to congratulate the user before the profile form opens. */
  registered?: (reply: ReplyEnvelope) => unknown;
}

export const registrationOptions = featureOptions<RegistrationOptions>();
