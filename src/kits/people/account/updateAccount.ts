import { sameId } from '@/core/requests';
import { useUser, type AccountInfo } from '@/core/session';

/**
 * Waits for `change`, a request that resolves with changed account fields, and stores those fields in the signed-in account.
 * Resolves with false, storing nothing, if `change` resolves with undefined (cancelled) or another account has signed in
 * meanwhile.
 */
export async function updateAccount(change: Promise<Partial<AccountInfo> | undefined>) {
  const account = useUser();
  const owner = account.info?.uid;
  const changed = await change;
  if (!changed || !sameId(owner, account.info?.uid)) return false;
  Object.assign(account.info!, changed);
  account.saveUser();
  return true;
}
