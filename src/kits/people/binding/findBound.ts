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

/** Of some people the platforms tell little more than the name. */
const isSame = (one: Person, other: Person) => (one.uid === undefined ? one.name === other.name : sameId(one.uid, other.uid));

const isContact = (name: string) => $verify.account.test(name);

/** Whether that may be the typed account, as far as the platform tells. */
export function maySignInAs(typed: string, { account, phone, email }: Person) {
  const told = [account, phone, email].filter((name) => name && isContact(name) === isContact(typed));
  return !told.length || told.includes(typed);
}

/**
 * For a binding by somebody's own account that failed. When its answer was lost they may be
 * bound all the same, and the next try is refused for just that. `renew` asks who belongs to
 * the family by now: resolves with them if they have come since, else the failure stands.
 */
export function findBound(typed: string, family: () => Person[], renew: () => Promise<unknown>) {
  const boundBefore = family();
  return async (error: unknown) => {
    if (!(error instanceof RequestFailure) || !(error.kind === 'transport' || error.status === alreadyBound)) throw error;
    // If the look-up fails too, show the first failure.
    await renew().catch(() => {});
    const newlyBound = family().find((one) => !boundBefore.some((other) => isSame(one, other)) && maySignInAs(typed, one));
    if (!newlyBound) throw error;
    return newlyBound;
  };
}
