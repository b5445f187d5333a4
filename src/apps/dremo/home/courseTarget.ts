import { dataOf } from '@/core/requests';
import { getDiagnosis, getParts, planFigures, recommended } from '@/features/academy/reviewCourse/overview';
import { planProgress, targetOf } from '@/features/academy/reviewCourse/plan';
import { requestPV } from '@/kits/pupil';

const names = ['基础篇', '专题篇'];

/** How far a pupil has come in the review course's parts; without `target` the diagnosis is still to come. */
export async function getTargets() {
  const parts = await getParts();
  return Promise.all(parts.slice(0, names.length).map(async ({ scheduleID, statuses }, index) => {
    const name = names[index]!;
    // A diagnosis that waits for the pupil's own scores has no plan yet.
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
