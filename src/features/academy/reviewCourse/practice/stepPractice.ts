import { SchoolStage } from '@/core/session';
import { pupil } from '@/kits/pupil';
import type { ExerciseRoutes } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { tabsCache } from '../tabsCache';

const stepTitles: Record<number, string> = { 3: '题例学习', 8: '题例学习', 4: '诊断练习', 10: '变式训练' };
export const stepTitle = (type = 0) =>
  stepTitles[type] ?? (pupil.record?.schoolTypeID === SchoolStage.junior ? '专题练习' : '综合练习');

/** Routes for loading the exercises of the review course's steps. */
export const stepRoutes: ExerciseRoutes = {
  host: 'RA_HOST',
  answered: 'totalReview/getExerResult',
  fresh: 'totalReview/getExer',
};

/**
 * Returns the id of the pupil's current unit from the cache. After a page reload the cache is empty; the id
 * is then taken from the exercise set and cached, because the report screens need it.
 */
export function taskOf({ scheduleID, taskScheduleID }: ExerciseSet) {
  return (tabsCache().task.scheduleID ??= taskScheduleID ?? scheduleID);
}
