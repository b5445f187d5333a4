import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';

const none = 0;

/** Returns false and shows a toast if the pupil is known to have no service plan. An unknown status counts as admitted. */
export function isAdmitted() {
  const admitted = useUser().info?.vip?.status !== none;
  if (!admitted) usePrompt().showTip('您尚未获得该课程的使用权限');
  return admitted;
}
