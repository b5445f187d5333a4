import { showFailure } from '@/core/requests';
import { refreshUnit } from '@/features/academy/reviewCourse/tabsCache';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';

/** A finished run has changed the unit it belongs to. */
export async function refreshCourse({ scheduleID, taskScheduleID }: ExerciseSet) {
  const unit = scheduleID ?? taskScheduleID;
  if (unit === undefined) return;
  await refreshUnit(unit).catch(showFailure);
}
