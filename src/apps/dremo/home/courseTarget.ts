import { dataOf } from '@/core/requests';
import { getDiagnosis, getParts, planFigures, recommended } from '@/features/academy/reviewCourse/overview';
import { planProgress, targetOf } from '@/features/academy/reviewCourse/plan';
import { requestPV } from '@/kits/pupil';

const names = ['基础篇', '专题篇'];

/**
 * Loads the pupil's target and progress in the first two parts of the review course. If the pupil
 * has not finished a part's diagnostic test, that part has only a `name`.
 */
export async function getTargets() {
  const parts = await getParts();
  return Promise.all(
    parts.slice(0, names.length).map(async ({ scheduleID, statuses }, index) => {
      const name = names[index]!;
      // Treat the diagnostic test as unfinished while the pupil still has to self-score it, because there is no study plan before that.
      const aeid = statuses?.needToSelf ? undefined : (await getDiagnosis(scheduleID))?.aeid;
      if (!aeid) return { name };
      const asked = { taskScheduleID: scheduleID, answerExamID: aeid };
      const [topics, figures] = await Promise.all([
        requestPV.jsonp('evaluation/recommendCourse', asked),
        requestPV.jsonp('evaluation/getBaseSchedule', asked),
      ]);
      const done = dataOf(planFigures, figures);
      return {
        name,
        target: targetOf(done.scoreRate),
        progress: planProgress({ ...done, topics: dataOf(recommended, topics).scheduleList.length }),
      };
    }),
  );
}
