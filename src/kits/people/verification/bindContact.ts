import { RequestFailure } from '@/core/requests';
import { setEmailOrPhone, useUser } from '@/core/session';
import { contactKinds, type ContactKind } from './contacts';

type Binding = Parameters<typeof setEmailOrPhone>[0] & { type: ContactKind };

/**
 * Binds a phone number or an e-mail address to an account. The caller must then update the stored account.
 * An error may only mean that a reply was lost (a retry is then rejected as "already taken"). So after an
 * error this reloads the account, and succeeds if `owner` now has the number or address.
 */
export async function bindContact(
  binding: Binding,
  owner: () => { phone?: string; email?: string } | undefined = () => useUser().info,
) {
  try {
    await setEmailOrPhone(binding);
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind === 'silent') throw error;
    // Ignore a failed reload, because the original error may tell the user what to correct.
    await useUser()
      .signinBySsk()
      .catch(() => {});
    if (owner()?.[contactKinds[binding.type].field] !== binding.account) throw error;
  }
}
