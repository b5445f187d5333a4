import { RequestFailure } from '@/core/requests';
import { setEmailOrPhone, useUser } from '@/core/session';
import { contactKinds, type ContactKind } from './contacts';

type Binding = Parameters<typeof setEmailOrPhone>[0] & { type: ContactKind };

/**
 * Binds a phone number or an e-mail address; the caller keeps it in the record. After a lost answer
 * the platform refuses it as taken: where the `owner` has it by now, it is done whatever was answered.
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
