import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  mapOf,
  shape,
  showFailure,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { getLectures } from '@/features/academy/testResults/api';
import { requestPV } from '@/kits/pupil';
import type { Lecture } from '@/kits/reports/lectures';
import { latestPractice } from './api';
import { reviewCourseOptions } from './options';

/** The three parts of the review course, in this order: basics, topics, and the sprint before the exam. */
export const courseParts = shape({
  list: listOf(
    shape({ scheduleID: maybeId, tagID: maybeId, statuses: shape({ isDone: flag, needToSelf: flag, aeid: maybeId }) }),
  ),
});
export type CoursePart = Clean<typeof courseParts>['list'][number];

export const diagnosis = maybe(shape({ aeid: maybeId, hasEndTest: flag, needToSelf: flag }));

export const recommended = shape({
  scheduleList: listOf(shape({ scheduleID: id, scheduleName: text, status: number, isFree: flag })),
  latestPractice,
});
export type WeakTopic = Clean<typeof recommended>['scheduleList'][number];

export const planFigures = shape({
  weikeTotal: number,
  weikePass: number,
  scheduleFin: number,
  schedulePass: number,
  scoreRate: number,
});

/** The platform's codes for the parts of a study plan. */
export enum PlanPart {
  lectures = 1,
  weakUnits,
  allUnits,
  live,
  topics,
}

export const planParts = mapOf(
  shape({
    /** The planned pace: lessons per day, or days per topic, depending on the plan part. */
    value: number,
    total: number,
    finishTotal: number,
    /** Planned start and end, as timestamps. */
    start: maybeNumber,
    end: maybeNumber,
    /** Time until `end`, in milliseconds. If `timeoutStatus` is set, the plan is overdue and this is the time since `end`. */
    timeTask: number,
    timeoutStatus: flag,
  }),
);
export type PlannedParts = Clean<typeof planParts>;

export const sprintSurvey = shape({ liveNum: number, sprintTagNum: number });

export const getParts = async () => dataOf(courseParts, await requestPV.jsonp('task/getCourseTarget')).list;
export const getSprint = async () =>
  dataOf(sprintSurvey, await requestPV.jsonp('totalReview/getSprintSurvey', { _host: 'RA_HOST' }));

/** The plan parts that the course's main screen requests: all except `allUnits`. */
export const ownParts = [PlanPart.lectures, PlanPart.weakUnits, PlanPart.live, PlanPart.topics];

/** Loads the wanted parts of the study plan, keyed by `PlanPart`. */
export const getPlannedParts = async (scheduleID: ID | undefined, wanted: PlanPart[], answerExamID?: ID) =>
  dataOf(
    planParts,
    await requestPV.jsonp('evaluation/getSchedulePlan', { scheduleID, scheduleType: wanted.join(), answerExamID }),
  );

export const getDiagnosis = async (taskScheduleID?: ID) =>
  dataOf(diagnosis, await requestPV.jsonp('evaluation/isDoneTaskScheduleResource', { taskScheduleID }));

/**
 * Wraps a request for optional data. On failure, shows the error and resolves with
 * undefined, so that the rest of the screen still loads.
 */
export const orTip = <T>(answer: Promise<T>) =>
  answer.catch((error) => {
    showFailure(error);
    return undefined;
  });

/**
 * Loads the study plan that resulted from the diagnostic test; undefined if that test has not been taken.
 * `shown` is the plan on the screen. If a request for optional data fails, that plan's data is kept.
 */
export async function getPlan(
  taskScheduleID: ID | undefined,
  { aeid, hasEndTest }: NonNullable<Clean<typeof diagnosis>>,
  shown: { lectures: Lecture[]; planned: PlannedParts } = { lectures: [], planned: {} },
) {
  if (!aeid) return undefined;
  const answerExamID = aeid;
  const { practice } = reviewCourseOptions.chosen;
  const [topics, figures, lectures, planned] = await Promise.all([
    requestPV.jsonp('evaluation/recommendCourse', { taskScheduleID, answerExamID }),
    requestPV.jsonp('evaluation/getBaseSchedule', { taskScheduleID, answerExamID }),
    practice ? getLectures(answerExamID) : orTip(getLectures(answerExamID)),
    practice && orTip(getPlannedParts(taskScheduleID, ownParts, answerExamID)),
  ]);
  return {
    aeid,
    hasEndTest,
    ...dataOf(recommended, topics),
    figures: dataOf(planFigures, figures),
    lectures: lectures ?? shown.lectures,
    planned: planned ?? shown.planned,
  };
}
export type ReviewPlan = NonNullable<Awaited<ReturnType<typeof getPlan>>>;
