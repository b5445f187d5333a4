import { RequestFailure } from '@/core/requests';
import { setEmailOrPhone, useUser } from '@/core/session';
import { contactKinds, type ContactKind } from './contacts';

type Binding = Parameters<typeof setEmailOrPhone>[0] & { type: ContactKind };

/**
 * Binds a phone number or an e-mail address; the caller stores it in the account's record. After a lost reply, the platform
 * rejects a retry as "already taken". So on failure the account is reloaded, and the binding counts as done if `owner` now has
 * it.
 */
export async function bindContact(binding: Binding, owner: () => { phone?: string; email?: string } | undefined = () => useUser().info) {
  try {
    await setEmailOrPhone(binding);
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind === 'silent') throw error;
    // If the look-up fails too, show the first failure, because that one may tell the user what to correct.
    await useUser().signinBySsk().catch(() => {});
    if (owner()?.[contactKinds[binding.type].field] !== binding.account) throw error;
  }
}
