import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { AccountInfo } from '@/core/session';

export interface SignInOptions {
  /** Where the sign-in has words of its own. */
  heading?: string;
  accountLabel?: string;
  /** Who has signed in last need not type the account again. */
  keepsAccount?: boolean;
  /** What the form says to an empty field. */
  missing?: { account: string; password: string };
  /** Where each account begins: `placeByProfile`, or what the app makes of it. */
  place: (account: Partial<AccountInfo>) => Link;
  /** Nobody invites others here: there are no codes to scan. */
  withoutCodes?: boolean;
  /** Where a managed tablet signs its pupil in by itself. */
  managedSignIn?: () => Link;
}

export const signInOptions = featureOptions<SignInOptions>();
