import { readAccount, useUser } from '@/core/session';
import { requestP, RequestFailure } from '@/core/requests';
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
  async function hasChild() {
    await user.signinBySsk();
    return Boolean(user.info?.children.some((child) => !account || maySignInAs(account, child)));
  }
  if (await hasChild()) return;
  try {
    const { data } = await requestP.post('user/verifyBinding', { data: { account, pwd: password && md5(password) } });
    const { children } = readAccount({ children: [data] });
    const info = user.info!;
    info.children = await numbered({ ...info, children: [...info.children, ...children] });
    user.saveUser();
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport' || !(await hasChild())) throw error;
  }
}
