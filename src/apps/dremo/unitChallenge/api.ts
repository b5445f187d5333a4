import {
  dataOf,
  listOf,
  maybeId,
  maybe,
  maybeNumber,
  number,
  requestSV,
  seconds,
  shape,
  text,
  type ID,
} from '@/core/requests';
import { readLectures } from '../textbookCourse/api';

export const unitRecord = maybe(
  shape({ title: text, score: maybeNumber, scoreRate: maybeNumber, used: maybe(seconds), myRank: maybeNumber }),
);
export const getUnitRecord = async (answerExamID?: ID) =>
  dataOf(unitRecord, await requestSV.jsonp('exam/GetStudentReport2', { _host: 'SVWEBC_HOST', answerExamID }));

export const unitAssessment = maybe(
  shape({
    /** Average time taken by all users, in seconds. */
    siteAvgUsed: number,
    /** Score rates by cognitive level: 1 knowing, 2 understanding, 3 applying. */
    exerciseDiff: listOf(shape({ diff: number, scoreRate: maybeNumber })),
    achieve: listOf(shape({ id: maybeId, name: text, scoreRate: number })),
  }),
);
export const getUnitAssessment = async (aeid?: ID) =>
  dataOf(unitAssessment, await requestSV.jsonp('passer/getUnitAssessReport', { _host: 'SVWEB_HOST', aeid }));

export const getPointLectures = async (tagID?: ID) =>
  readLectures(await requestSV.jsonp('passer/getRecommendByTagID', { _host: 'SVWEB_HOST', tagID }));
