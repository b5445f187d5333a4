import { readAccount, useUser } from '@/core/session';
import { requestP, RequestFailure, sameId } from '@/core/requests';
import { md5 } from '@/core/text/crypto';
import { maySignInAs } from '@/kits/people/binding/findBound';
import { numbered } from '../classroomNumbers';

/**
 * Binds the child's account, or has the platform create one if `account` is empty. Reloads the parent's account first: an earlier
 * try whose reply was lost, or another phone, may have done it already, and the platform would create a duplicate.
 */
export async function bindChild(account: string, password: string) {
  const user = useUser();
  const owner = user.info?.uid;
  async function hasChild() {
    await user.signinBySsk();
    return Boolean(user.info?.children.some((child) => !account || maySignInAs(account, child)));
  }
  if (await hasChild() || !sameId(user.info?.uid, owner)) return;
  try {
    const { data } = await requestP.post('user/verifyBinding', { data: { account, pwd: password && md5(password) } });
    if (!user.info || !sameId(user.info.uid, owner)) return;
    const { children } = readAccount({ children: [data] });
    user.info.children = await numbered({ ...user.info, children: [...user.info.children, ...children] });
    user.saveUser();
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport' || !await hasChild()) throw error;
  }
}
