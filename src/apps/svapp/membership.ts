import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';

const active = 1;

/** Whether the pupil has a service plan; who has none is told so. */
export function isAdmitted() {
  const admitted = useUser().info?.vip?.status === active;
  if (!admitted) usePrompt().showTip('您尚未获得该课程的使用权限');
  return admitted;
}
