import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

export interface ProfileOptions {
  /** Lets pupils change their grade. */
  changesGrade?: boolean;
  /** Validation rule for nicknames; by default any is allowed. */
  nickname?: { allows: (name: string) => boolean; refusal: string };
  /** Hides the real name, for a platform that doesn't store it. */
  hidesRealName?: boolean;
  /** If true, the form for a new phone number also asks for the password. By default the password is checked in a step before that form. */
  provesWhileBinding?: boolean;
  /** Toast shown after a successful change. */
  changedTip?: string;
  /** Link to the screen with the postal addresses. */
  addresses?: () => Link;
}

export const profileOptions = featureOptions<ProfileOptions>({});
