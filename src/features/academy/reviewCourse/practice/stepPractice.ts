import { pupil } from '@/kits/pupil';
import type { ExerciseRoutes } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { tabsCache } from '../tabsCache';

const juniorSchool = 2;

const stepTitles: Record<number, string> = { 3: '题例学习', 8: '题例学习', 4: '诊断练习', 10: '变式训练' };
export const stepTitle = (type = 0) => stepTitles[type] ?? (pupil.record?.schoolTypeID === juniorSchool ? '专题练习' : '综合练习');

/** Where the steps of the review course find their exercises. */
export const stepRoutes: ExerciseRoutes = { host: 'RA_HOST', answered: 'totalReview/getExerResult', fresh: 'totalReview/getExer' };

/** The unit on which the pupil works; after a page was loaded anew only the run itself knows it, and tells the reports that follow. */
export function taskOf({ scheduleID, taskScheduleID }: ExerciseSet) {
  return tabsCache().task.scheduleID ??= taskScheduleID ?? scheduleID;
}
