import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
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
  /** `'everybody'` lets all users register with an e-mail address; by default only pupils can. */
  byEmail?: 'everybody';
  /** Uses an ordinary field for the verification code, for a platform whose codes don't have four digits. */
  typesCode?: boolean;
  /** Called right after registering, e.g. to congratulate the user before the profile form opens. */
  registered?: () => unknown;
}

export const registrationOptions = featureOptions<RegistrationOptions>();
