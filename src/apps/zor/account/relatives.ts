import { requestSV } from '@/core/requests';
import { readAccount, Role, useUser } from '@/core/session';
import { md5 } from '@/core/text/crypto';
import { loadParents } from '@/features/account/profile/api';
import { keepInAccount } from '@/kits/people/account/keepInAccount';
import { findBound } from '@/kits/people/binding/findBound';
import { enterClassroom } from '@/kits/pupil';
import { roleOf } from '../roles';

/** Whom somebody can bind: a parent children, a pupil parents. */
export const relative = () => (roleOf() === Role.pupil ? '家长' : '孩子');

/** Who a pupil's parents are, the school knows. */
export const renewParents = async () => loadParents((await enterClassroom()).request);

/** Binds somebody by their own account. The new record has what the account may do from now on. */
export async function relate(account: string, password: string) {
  const user = useUser();
  const isPupil = roleOf() === Role.pupil;
  async function renew() {
    await user.signinBySsk();
    if (isPupil) await renewParents();
  }
  const lookForThem = findBound(account, () => (isPupil ? user.info?.parents : user.info?.children) ?? [], renew);
  const reply = await requestSV.jsonp('user/relate', { account, pwd: md5(password), type: 1, bvinfo: 0 })
    .catch(async (error) => void await lookForThem(error));
  if (!reply) return;
  try {
    await renew();
  } catch {
    // Bound they are: what the reply tells of them will do until then.
    const { children, parents } = readAccount(isPupil ? { parents: [reply.data] } : { children: [reply.data] });
    await keepInAccount(Promise.resolve({ children: [...user.info!.children, ...children], parents: [...user.info!.parents, ...parents] }));
  }
}
