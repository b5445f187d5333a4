import { usePrompt } from '@/core/prompt';
import { sameId } from '@/core/requests';
import { useUser, type AccountInfo } from '@/core/session';

const nameOf = ({ realName, name, account }: AccountInfo) => realName || name || account || '';

/**
 * Decides whether the app may sign in with a session from a URL. Switching to another account needs the user's confirmation,
 * because an attacker could send a link with their own session and then read whatever the user enters.
 */
export async function mayTakeOver(ssk: string) {
  const { info, user, accountOf } = useUser();
  if (!info || user.ssk === ssk) return true;
  const other = await accountOf(ssk);
  if (sameId(other.uid, info.uid)) return true;
  return usePrompt().confirm({
    title: '切换账号？',
    body: `这个链接会登录“${nameOf(other)}”的账号，并退出您现在的账号“${nameOf(info)}”。如果不是您自己要切换，请取消。`,
    ok: '切换账号',
  });
}
