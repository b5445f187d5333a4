import { sameId } from '@/core/requests';
import { useUser, type AccountInfo } from '@/core/session';

/**
 * Stores a change that the platform has accepted in the signed-in account's record. Resolves with false if the user
 * cancelled (`change` resolves with undefined) or another account has signed in meanwhile.
 */
export async function keepInAccount(change: Promise<Partial<AccountInfo> | undefined>) {
  const account = useUser();
  const owner = account.info?.uid;
  const changed = await change;
  if (!changed || !sameId(owner, account.info?.uid)) return false;
  Object.assign(account.info!, changed);
  account.saveUser();
  return true;
}
