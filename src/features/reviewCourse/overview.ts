import { dataOf, flag, id, listOf, maybe, maybeId, number, shape, showFailure, text, type Clean, type ID } from '@/core/requests';
import { getLectures } from '@/features/testReports/api';
import { requestPV } from '@/kits/pupil';
import type { Lecture } from '@/kits/reports/lectures';
import { latestPractice } from './api';

/** The basics, the topics and the sprint, in this order. */
export const courseParts = shape({ list: listOf(shape({ scheduleID: maybeId, tagID: maybeId, statuses: maybe(shape({ needToSelf: flag })) })) });
export type CoursePart = Clean<typeof courseParts>['list'][number];

export const diagnosis = maybe(shape({ aeid: maybeId, hasEndTest: flag }));

export const recommended = shape({
  scheduleList: listOf(shape({ scheduleID: id, scheduleName: text, status: number, isFree: flag })),
  latestPractice,
});
export type WeakTopic = Clean<typeof recommended>['scheduleList'][number];

export const planFigures = shape({ weikeTotal: number, weikePass: number, scheduleFin: number, schedulePass: number, scoreRate: number });

export const sprintSurvey = shape({ liveNum: number, sprintTagNum: number });

export const getParts = async () => dataOf(courseParts, await requestPV.jsonp('task/getCourseTarget')).list;
export const getSprint = async () => dataOf(sprintSurvey, await requestPV.jsonp('totalReview/getSprintSurvey', { _host: 'RA_HOST' }));

export const getDiagnosis = async (taskScheduleID?: ID) =>
  dataOf(diagnosis, await requestPV.jsonp('evaluation/isDoneTaskScheduleResource', { taskScheduleID }));

/** What the diagnosis led to; undefined while it is still to come. */
export async function getPlan(taskScheduleID: ID | undefined, { aeid, hasEndTest }: NonNullable<Clean<typeof diagnosis>>) {
  if (!aeid) return undefined;
  const answerExamID = aeid;
  const [topics, figures, lectures] = await Promise.all([
    requestPV.jsonp('evaluation/recommendCourse', { taskScheduleID, answerExamID }),
    requestPV.jsonp('evaluation/getBaseSchedule', { taskScheduleID, answerExamID }),
    // The plan is of use without them.
    getLectures(answerExamID).catch((error): Lecture[] => {
      showFailure(error);
      return [];
    }),
  ]);
  return {
    aeid, hasEndTest,
    ...dataOf(recommended, topics),
    figures: dataOf(planFigures, figures),
    lectures,
  };
}
export type Plan = NonNullable<Awaited<ReturnType<typeof getPlan>>>;
