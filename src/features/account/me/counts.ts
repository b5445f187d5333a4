import { dataOf, number, requestSV, shape } from '@/core/requests';

/** Reply shapes for the pupil's counts that the rows of the "me" tab show. */

export const counter = shape({ total: number });
export const wrongCounts = shape({ situation: shape({ reviewed: number, total: number }) });

export const countTests = async () =>
  dataOf(counter, await requestSV.jsonp('evaluation/getEvaluationList', { limit: 0, offset: 0 })).total;

export const countFavourites = async () => dataOf(counter, await requestSV.jsonp('user/getFarCnt')).total;

/** Counts the pupil's wrong questions, both reviewed and unreviewed. Pass `scheduleType` to count only one course's. */
export async function countWrongs(scheduleType?: number) {
  const wanted = { reviewed: 1, start: 0, len: 0, wrongInt: 1, scheduleType };
  const { reviewed, total } = dataOf(wrongCounts, await requestSV.jsonp('study/wrong', wanted)).situation;
  return reviewed + total;
}
