import { sameId } from '@/core/requests';
import { useUser, type AccountInfo } from '@/core/session';

/**
 * Keeps what the platform has accepted about who is signed in; nothing came where the user
 * turned away. False as well when somebody else has signed in meanwhile.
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
