import { admit } from '@/core/admit';
import { useScreenNavigation } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { ServiceStatus } from '@/core/session';
import type { useServiceStatus } from '@/kits/pupil/serviceStatus';
import { getLevels } from './api';
import { offerCourse } from './offerCourse';
import { openPass } from './passes';
import type { NumberedPoint } from './progress';

const neverBought = '购买课程，开启同步课程学习';
const expired = '课程会员资格已到期，成为课程会员继续学习';

/**
 * Returns a function that opens a knowledge point's exercises at the difficulty level that the pupil picks. If the
 * knowledge point is not free and the course is not paid for, it offers the course instead.
 */
export function usePoints({ status, refresh }: ReturnType<typeof useServiceStatus>, teachCourseID?: ID) {
  const { loading } = usePrompt();
  const { isHere } = useScreenNavigation();

  const isPaid = () => status.value === ServiceStatus.active;
  const checkPaid = () =>
    admit(isPaid, refresh, () => offerCourse(teachCourseID, status.value ? expired : neverBought));

  return async function open(point: NumberedPoint, tagID: ID): Promise<unknown> {
    if (point.isFree === 0 && !(await checkPaid())) return undefined;
    const levels = await loading.toOpen(getLevels({ teachCourseID, tagID, pointID: point.id }));
    if (!isHere()) return undefined;
    const offersCourse = status.value !== undefined && !isPaid();
    const level = await useOverlays().openSheet(() => import('./LevelSheet.vue'), {
      name: point.name,
      levels,
      offersCourse,
    });
    if (level === 'buy') return (await checkPaid()) && open(point, tagID);
    return (
      level && openPass({ difficulty: level.difficulty, pointID: level.pointID, tagID: level.tagID, type: level.type })
    );
  };
}
