import { admit } from '@/core/admit';
import { usePrompt } from '@/core/prompt';
import { ServiceStatus, useUser } from '@/core/session';
import { refreshPlan } from './home/api';

/**
 * Resolves with true if the pupil may use the course. If the pupil has no service plan, shows a
 * toast and resolves with false. If the plan's status is unknown, resolves with true.
 */
export const isAdmitted = () =>
  admit(
    () => useUser().info?.vip?.status !== ServiceStatus.neverBought,
    refreshPlan,
    () => usePrompt().showTip('您尚未获得该课程的使用权限'),
  );
