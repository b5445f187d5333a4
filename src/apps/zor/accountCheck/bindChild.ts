import { readAccount, useUser } from '@/core/session';
import { requestP, RequestFailure, sameId } from '@/core/requests';
import { md5 } from '@/core/text/crypto';
import { maySignInAs } from '@/kits/people/binding/findBound';
import { numbered } from '../classroomNumbers';

/**
 * Binds a child's account to the parent. If `account` is empty, the platform creates a new child account.
 * First reloads the parent's account to avoid a duplicate child: another phone, or an
 * earlier try whose reply was lost, may have bound the child already.
 */
export async function bindChild(account: string, password: string) {
  const user = useUser();
  const owner = user.info?.uid;
  async function hasChild() {
    await user.signinBySsk();
    return Boolean(user.info?.children.some((child) => !account || maySignInAs(account, child)));
  }
  if ((await hasChild()) || !sameId(user.info?.uid, owner)) return;
  try {
    const { data } = await requestP.post('user/verifyBinding', { data: { account, pwd: password && md5(password) } });
    if (!user.info || !sameId(user.info.uid, owner)) return;
    const { children } = readAccount({ children: [data] });
    user.info.children = await numbered({ ...user.info, children: [...user.info.children, ...children] });
    user.saveUser();
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport' || !(await hasChild())) throw error;
  }
}
