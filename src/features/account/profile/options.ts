import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

export interface ProfileOptions {
  /** Lets pupils change their grade. */
  changesGrade?: boolean;
  /** Validation rule for nicknames; by default any is allowed. */
  nickname?: { allows: (name: string) => boolean; refusal: string };
  /** Hides the real name, for a platform that doesn't store it. */
  hidesRealName?: boolean;
  /** Asks for the password in the same form as a new phone number, instead of in a separate step. */
  provesWhileBinding?: boolean;
  /** Toast shown after a successful change. */
  changedTip?: string;
  /** Link to the screen with the postal addresses. */
  addresses?: () => Link;
}

export const profileOptions = featureOptions<ProfileOptions>({});
