import { requestSV } from '@/core/requests';
import { useUser } from '@/core/session';
import { md5 } from '@/core/text/crypto';
import { loadParents } from '@/features/profile/api';
import { enterClassroom } from '@/kits/pupil';
import { Role, roleOf } from '../roles';

/** Whom somebody can bind: a parent children, a pupil parents. */
export const relative = () => (roleOf() === Role.pupil ? '家长' : '孩子');

/** Who a pupil's parents are, the school knows. */
export const renewParents = async () => loadParents((await enterClassroom()).request);

/** Binds somebody by their own account. The new record has what the account may do from now on. */
export async function relate(account: string, password: string) {
  await requestSV.jsonp('user/relate', { account, pwd: md5(password), type: 1, bvinfo: 0 });
  await useUser().signinBySsk();
  if (roleOf() === Role.pupil) await renewParents();
}
