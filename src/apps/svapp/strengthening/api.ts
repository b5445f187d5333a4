import {
  dataOf,
  flag,
  maybe,
  maybeId,
  maybeNumber,
  listOf,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { pupil } from '@/kits/pupil';

export const planHome = shape({
  /** Id of the study plan that covers all knowledge points. */
  scheduleID: maybeId,
  /**
   * The study plan's start and end, if the pupil has made a plan. `cur` is the
   * server's current time. All are timestamps in milliseconds.
   */
  plan: maybe(shape({ start: number, end: number, cur: number })),
  recomment: listOf(shape({ scheduleID: maybeId, name: text, lastScoreRate: maybeNumber, isFree: flag })),
});
export type PlanHome = Clean<typeof planHome>;

export const planDetail = shape({ start: maybeNumber, end: maybeNumber });

const ask = (action: string, params: object = {}) => pupil.request.jsonp(`passer/${action}`, { ...params });

export const getPlanHome = async () => dataOf(planHome, await ask('home'));
export const getPlan = async (scheduleID?: ID) => dataOf(planDetail, await ask('planDetail', { scheduleID }));
export const savePlan = (scheduleID: ID | undefined, end: number) => ask('setPlan', { scheduleID, end });
