import { readAccount, useUser } from '@/core/session';
import { requestP, RequestFailure, sameId } from '@/core/requests';
import { md5 } from '@/core/text/crypto';
import { numbered } from '../classroomNumbers';

/**
 * Binds the child's account, or has one made where there is none yet. When the answer
 * is lost, the parent's account tells whether the child is there: a second try would make another one.
 */
export async function bindChild(account: string, password: string) {
  const user = useUser();
  const owner = user.info?.uid;
  try {
    const { data } = await requestP.post('user/verifyBinding', { data: { account, pwd: password && md5(password) } });
    if (!user.info || !sameId(user.info.uid, owner)) return;
    const { children } = readAccount({ children: [data] });
    user.info.children = await numbered({ ...user.info, children });
    user.saveUser();
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
    await user.signinBySsk();
    if (!user.info?.children.length) throw error;
  }
}
