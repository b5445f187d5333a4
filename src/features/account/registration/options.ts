import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { PasswordRule } from '@/kits/people/verification/passwordRule';

export interface RegistrationOptions {
  /** The title for who has been invited. */
  invitedTitle: string;
  /** What the form says to something that is neither a phone number nor an e-mail address. */
  wrongAccount?: string;
  /** What comes before the account's first place. */
  next?: () => Link;
  /** Where the password has a length of its own. */
  password?: Pick<PasswordRule, 'hint' | 'allows' | 'refusal'>;
  /** Only pupils register with an e-mail address, unless everybody may. */
  byEmail?: 'everybody';
  /** The platform's codes have a length of their own: they are typed into a usual field. */
  typesCode?: boolean;
  /** Congratulates who has just registered, before the profile is asked for. */
  registered?: () => unknown;
}

export const registrationOptions = featureOptions<RegistrationOptions>();
