import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

export interface ProfileOptions {
  /** Pupils choose their grade themselves. */
  changesGrade?: boolean;
  /** What a nickname has to be; absent: anything. */
  nickname?: { allows: (name: string) => boolean; refusal: string };
  /** The platform keeps no real names. */
  hidesRealName?: boolean;
  /** The password is asked for beside a new phone number, and checked with it. */
  provesWhileBinding?: boolean;
  /** What the user hears of a change. */
  changedTip?: string;
  /** Where postal addresses are kept. */
  addresses?: () => Link;
}

export const profileOptions = featureOptions<ProfileOptions>({});
