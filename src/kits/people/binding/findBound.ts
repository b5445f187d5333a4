import { RequestFailure, sameId, type ID } from '@/core/requests';
import { $verify } from '@/core/text/verify';

export const alreadyBound = 4;

interface Person {
  uid?: ID;
  name?: string;
  account?: string;
  phone?: string;
  email?: string;
}

/** Compares by uid, or by name for people whose uid the platform doesn't send. */
const isSame = (one: Person, other: Person) =>
  one.uid === undefined ? one.name === other.name : sameId(one.uid, other.uid);

const isContact = (name: string) => $verify.account.test(name);

/**
 * True if `typed` could be this person's sign-in name. A phone number or e-mail address is compared with the person's,
 * and any other text with the account name. Also true if the platform sent nothing to compare with.
 */
export function maySignInAs(typed: string, { account, phone, email }: Person) {
  const told = [account, phone, email].filter((name) => name && isContact(name) === isContact(typed));
  return !told.length || told.includes(typed);
}

/**
 * Returns an error handler for the request that binds a family member by the account name `typed`. The binding may have
 * succeeded despite a lost reply or an "already bound" error (from a retry). For these two errors, the handler reloads the
 * family with `renew` and resolves with the newly added person. Otherwise it rethrows.
 */
export function findBound(typed: string, family: () => Person[], renew: () => Promise<unknown>) {
  const boundBefore = family();
  return async (error: unknown) => {
    if (!(error instanceof RequestFailure) || !(error.kind === 'transport' || error.status === alreadyBound))
      throw error;
    // Ignore a failed reload, so that the original error is the one shown.
    await renew().catch(() => {});
    const newlyBound = family().find(
      (one) => !boundBefore.some((other) => isSame(one, other)) && maySignInAs(typed, one),
    );
    if (!newlyBound) throw error;
    return newlyBound;
  };
}
