import { dataOf } from '@/core/requests';
import { getDiagnosis, getParts, planFigures, recommended } from '@/features/academy/reviewCourse/overview';
import { planProgress, targetOf } from '@/features/academy/reviewCourse/plan';
import { requestPV } from '@/kits/pupil';

const names = ['基础篇', '专题篇'];

/** Returns the pupil's progress in each part of the review course. A part without `target` has not been diagnosed yet. */
export async function getTargets() {
  const parts = await getParts();
  return Promise.all(parts.slice(0, names.length).map(async ({ scheduleID, statuses }, index) => {
    const name = names[index]!;
    // A diagnosis that still needs the pupil's self-scoring has no plan yet.
    const aeid = statuses?.needToSelf ? undefined : (await getDiagnosis(scheduleID))?.aeid;
    if (!aeid) return { name };
    const asked = { taskScheduleID: scheduleID, answerExamID: aeid };
    const [topics, figures] = await Promise.all([
      requestPV.jsonp('evaluation/recommendCourse', asked), requestPV.jsonp('evaluation/getBaseSchedule', asked),
    ]);
    const done = dataOf(planFigures, figures);
    return { name, target: targetOf(done.scoreRate), progress: planProgress({ ...done, topics: dataOf(recommended, topics).scheduleList.length }) };
  }));
}
