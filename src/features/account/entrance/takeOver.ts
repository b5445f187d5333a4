import { hasNative } from '@/core/native/channel';
import { usePrompt } from '@/core/prompt';
import { sameId } from '@/core/requests';
import { useUser, type AccountInfo } from '@/core/session';

/** This app has been opened by another one of ours: in the phone, or in a frame of the same site. */
function isOpenedByOwnApp() {
  try {
    return hasNative() || (window.parent !== window && window.parent.location.origin === location.origin);
  } catch {
    // The page around it is a stranger's.
    return false;
  }
}

const nameOf = ({ realName, name, account }: AccountInfo) => realName || name || account || '';

/**
 * Whether a session that came by an address may sign in here. Anybody can send a link with
 * the own session in it: what the reader then writes would land with a stranger. So another
 * account takes the place of the present one only with the user's word.
 */
export async function mayTakeOver(ssk: string) {
  const { info, user, accountOf } = useUser();
  if (!info || user.ssk === ssk || isOpenedByOwnApp()) return true;
  const other = await accountOf(ssk);
  if (sameId(other.uid, info.uid)) return true;
  return usePrompt().confirm({
    title: '切换账号？',
    body: `这个链接会登录“${nameOf(other)}”的账号，并退出您现在的账号“${nameOf(info)}”。如果不是您自己要切换，请取消。`,
    ok: '切换账号',
  });
}
