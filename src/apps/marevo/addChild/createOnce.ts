import { useNavigation } from '@/core/navigation';
import { RequestFailure, type Params } from '@/core/requests';
import { sendOnce } from '@/core/sendOnce';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { createChild } from './api';

/** Creates a child's account. If the reply is lost, reloads the parent's children to see whether it was created. */
export async function createOnce(child: Params) {
  const family = useFamily();
  const earlierUIDs = new Set(family.children.map(({ uid }) => uid));

  /** Reloads the parent's account and returns the child of this name that has been added since. */
  async function findCreated() {
    await useUser().signinBySsk();
    const created = family.children.find(({ uid, realName, name, uname }) => !earlierUIDs.has(uid) && [realName, name, uname].includes(child.name as string));
    return created && { realName: created.realName ?? '', account: created.account ?? '', phone: created.phone };
  }

  async function lookForIt(error: unknown) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
    const created = await findCreated();
    if (!created) throw new RequestFailure('reply', { msg: error.msg });
    return created;
  }

  // An earlier try may have created it unnoticed. Look outside `sendOnce`, because a failed look-up has created nothing.
  return await findCreated() ?? sendOnce(
    () => createChild(child).catch(lookForIt),
    '网络中断，孩子账号可能已创建。请在网络恢复后重新打开App查看，以免重复创建',
    () => useNavigation().go('main.setChild'),
  );
}
