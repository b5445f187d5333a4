import { requestSV } from '@/core/requests';
import { readAccount, Role, useUser } from '@/core/session';
import { md5 } from '@/core/text/crypto';
import { loadParents } from '@/features/account/profile/api';
import { updateAccount } from '@/kits/people/account/updateAccount';
import { findBound } from '@/kits/people/binding/findBound';
import { getClassroom } from '@/kits/pupil';
import { roleOf } from '../roles';

/** Returns the word for the relatives that the user can bind: "家长" (parent) for a pupil, otherwise "孩子" (child). */
export const relative = () => (roleOf() === Role.pupil ? '家长' : '孩子');

/** Reloads the pupil's parents from the classroom server. */
export const renewParents = async () => loadParents((await getClassroom()).request);

/**
 * Binds a parent or child by that person's account and password. Then reloads the
 * user's account, because binding may change its permissions.
 */
export async function relate(account: string, password: string) {
  const user = useUser();
  const isPupil = roleOf() === Role.pupil;
  async function renew() {
    await user.signinBySsk();
    if (isPupil) await renewParents();
  }
  const lookForThem = findBound(account, () => (isPupil ? user.info?.parents : user.info?.children) ?? [], renew);
  const reply = await requestSV
    .jsonp('user/relate', { account, pwd: md5(password), type: 1, bvinfo: 0 })
    .catch(async (error) => void (await lookForThem(error)));
  if (!reply) return;
  try {
    await renew();
  } catch {
    // The binding succeeded and only the reload failed: store the relative from the reply until the next reload.
    const { children, parents } = readAccount(isPupil ? { parents: [reply.data] } : { children: [reply.data] });
    await updateAccount(
      Promise.resolve({
        children: [...user.info!.children, ...children],
        parents: [...user.info!.parents, ...parents],
      }),
    );
  }
}
