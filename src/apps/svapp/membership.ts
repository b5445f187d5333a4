import { usePrompt } from '@/core/prompt';
import { ServiceStatus, useUser } from '@/core/session';

/**
 * Returns true if the pupil may use the course. If the pupil has no service plan, shows a
 * toast and returns false. If the plan's status is unknown, returns true.
 */
export function isAdmitted() {
  const admitted = useUser().info?.vip?.status !== ServiceStatus.neverBought;
  if (!admitted) usePrompt().showTip('您尚未获得该课程的使用权限');
  return admitted;
}
