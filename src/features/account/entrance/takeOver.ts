import { usePrompt } from '@/core/prompt';
import { sameId } from '@/core/requests';
import { useUser, type AccountInfo } from '@/core/session';
import { beautySub } from '@/core/text/beautySub';

/**
 * The account's name, shortened because an attacker could choose one that tells the user to agree. Control characters and
 * line breaks become spaces, because they could turn the question around or push its warning out of sight.
 */
const nameOf = ({ realName, name, account }: AccountInfo) =>
  beautySub((realName || name || account || '').replace(/[\p{C}\p{Z}]+/gu, ' '), 10);

/**
 * Decides whether the app may sign in with a session from a URL or from another app. Switching to another account needs the
 * user's confirmation, because an attacker could pass their own session and then read whatever the user enters.
 * Doesn't ask if `isLeft()` becomes true during the check, because nothing would follow the answer.
 */
export async function mayTakeOver(ssk: string, isLeft = () => false) {
  const { info, user, accountOf } = useUser();
  if (!info || user.ssk === ssk) return true;
  const other = await accountOf(ssk);
  if (sameId(other.uid, info.uid)) return true;
  if (isLeft()) return false;
  return usePrompt().confirm({
    title: '切换账号？',
    body: `即将登录“${nameOf(other)}”的账号，并退出您现在的账号“${nameOf(info)}”。如果不是您自己要切换，请取消。`,
    ok: '切换账号',
  });
}
