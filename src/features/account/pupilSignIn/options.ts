import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { AccountInfo } from '@/core/session';

export interface SignInOptions {
  /** Custom heading for the sign-in screen; `accountLabel` is the account field's label. */
  heading?: string;
  accountLabel?: string;
  /** Prefills the account that signed in last. */
  keepsAccount?: boolean;
  /** Error messages for empty fields. */
  missing?: { account: string; password: string };
  /** Returns an account's first screen: `placeByProfile`, or the app's own variant. */
  place: (account: Partial<AccountInfo>) => Link;
  /** Hides the buttons for scanning an invitation code, in apps without invitations. */
  withoutCodes?: boolean;
  /** Link to the automatic sign-in on a managed tablet. */
  managedSignIn?: () => Link;
}

export const signInOptions = featureOptions<SignInOptions>();
