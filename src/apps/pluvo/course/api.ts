import { dataOf, maybeId, maybeText, number, requestSV, shape, type Clean, type ID } from '@/core/requests';

/**
 * The kind of diagnostic test for a part of the review course: the first test, or the repeat
 * at the end of the study plan. The numbers are the server's `typeID`.
 */
export enum DiagnosisType {
  first = 6,
  repeated,
}

export const diagnosisPaper = shape({
  id: maybeId,
  title: maybeText,
  score: number,
  /** URL of the printable paper. */
  downloadUrl: maybeText,
});
export type DiagnosisPaper = Clean<typeof diagnosisPaper>;

export const getDiagnosisPaper = async (taskScheduleID?: ID, typeID?: ID) =>
  dataOf(diagnosisPaper, await requestSV.jsonp('evaluation/getScheduleExam', { taskScheduleID, typeID }));
