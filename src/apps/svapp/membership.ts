import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';

const none = 0;

/** Whether the pupil may have a service plan; who has none is told so. */
export function isAdmitted() {
  const admitted = useUser().info?.vip?.status !== none;
  if (!admitted) usePrompt().showTip('您尚未获得该课程的使用权限');
  return admitted;
}
