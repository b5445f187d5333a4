import { exclusive } from '@/core/exclusive';
import { useNavigation } from '@/core/navigation';
import { RequestFailure, type Params } from '@/core/requests';
import { sendWithRepeatWarning } from '@/core/sendWithRepeatWarning';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { createChild } from './api';

/** Creates a child's account. If the reply is lost, reloads the parent's children to see whether it was created. */
export const createOnce = exclusive(async (child: Params) => {
  const family = useFamily();
  const earlierUIDs = new Set(family.children.map(({ uid }) => uid));

  /** Reloads the parent's children and returns the newly added child with the requested name, if there is one. */
  async function findCreated() {
    await useUser().signinBySsk();
    const created = family.children.find(
      ({ uid, realName, name, uname }) =>
        !earlierUIDs.has(uid) && [realName, name, uname].includes(child.name as string),
    );
    return created && { realName: created.realName ?? '', account: created.account ?? '', phone: created.phone };
  }

  async function lookForIt(error: unknown) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
    const created = await findCreated();
    if (!created) throw new RequestFailure('reply', { msg: error.msg });
    return created;
  }

  // First check whether an earlier attempt created the child. This check is outside
  // `sendWithRepeatWarning`, which would report its failure as "may have been created".
  return (
    (await findCreated()) ??
    sendWithRepeatWarning(
      () => createChild(child).catch(lookForIt),
      '网络中断，孩子账号可能已创建。请在网络恢复后重新打开App查看，以免重复创建',
      () => useNavigation().go('main.setChild'),
    )
  );
});
