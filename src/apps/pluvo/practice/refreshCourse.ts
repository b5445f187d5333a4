import { showFailure } from '@/core/requests';
import { refreshUnit } from '@/features/academy/reviewCourse/tabsCache';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';

/** Reloads the course unit that a finished practice belongs to, because the pupil's progress in that unit has changed. */
export async function refreshCourse({ scheduleID, taskScheduleID }: ExerciseSet) {
  const unit = scheduleID ?? taskScheduleID;
  if (unit === undefined) return;
  await refreshUnit(unit).catch(showFailure);
}
