import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';

/** Whether the pupil has a service plan; who has none is told so. */
export function isAdmitted() {
  const admitted = Boolean(useUser().info?.vip?.status);
  if (!admitted) usePrompt().showTip('您尚未获得该课程的使用权限');
  return admitted;
}
