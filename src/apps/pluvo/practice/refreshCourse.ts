import { showFailure } from '@/core/requests';
import { refreshUnit } from '@/features/academy/reviewCourse/tabsCache';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';

/** Reloads the unit that a finished run belongs to, because its progress has changed. */
export async function refreshCourse({ scheduleID, taskScheduleID }: ExerciseSet) {
  const unit = scheduleID ?? taskScheduleID;
  if (unit === undefined) return;
  await refreshUnit(unit).catch(showFailure);
}
