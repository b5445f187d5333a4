import { RequestFailure, sameId, type ID } from '@/core/requests';
import { $verify } from '@/core/text/verify';

export const alreadyBound = 4;

interface Person {
  uid?: ID;
  account?: string;
  phone?: string;
  email?: string;
}

/** Not every platform tells phone numbers and e-mail addresses. */
const maySignInAs = (typed: string, { account, phone, email }: Person) =>
  [account, phone, email].includes(typed) || ($verify.account.test(typed) && !phone && !email);

/**
 * For a binding by somebody's own account that failed. When its answer was lost they may be
 * bound all the same, and the next try is refused for just that. `renew` asks who belongs to
 * the family by now: resolves with them if they have come since, else the failure stands.
 */
export function findBound(typed: string, family: () => Person[], renew: () => Promise<unknown>) {
  const known = family();
  return async (error: unknown) => {
    if (!(error instanceof RequestFailure) || !(error.kind === 'transport' || error.status === alreadyBound)) throw error;
    await renew();
    const found = family().find((one) => !known.some(({ uid }) => sameId(uid, one.uid)) && maySignInAs(typed, one));
    if (!found) throw error;
    return found;
  };
}
