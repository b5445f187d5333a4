import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

export interface ProfileOptions {
  /** Pupils choose their grade themselves. */
  changesGrade?: boolean;
  /** Where postal addresses are kept. */
  addresses?: () => Link;
}

export const profileOptions = featureOptions<ProfileOptions>();
