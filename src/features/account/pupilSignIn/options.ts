import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { AccountInfo } from '@/core/session';

export interface SignInOptions {
  /** Custom heading for the sign-in screen. */
  heading?: string;
  accountLabel?: string;
  /** If true, the account field is prefilled with the name that last signed in. */
  keepsAccount?: boolean;
  /** Error messages for empty fields. */
  missing?: { account: string; password: string };
  /** Returns the first screen for an account that has signed in. Pass `placeByProfile` or an app-specific function. */
  place: (account: Partial<AccountInfo>) => Link;
  /** Hides the buttons for scanning an invitation code, in apps without invitations. */
  withoutCodes?: boolean;
  /** Link to the automatic sign-in on a managed tablet. */
  managedSignIn?: () => Link;
}

export const signInOptions = featureOptions<SignInOptions>();
