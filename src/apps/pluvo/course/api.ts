import { dataOf, maybeId, maybeText, number, requestSV, shape, type Clean, type ID } from '@/core/requests';

/** The first diagnosis of a part of the course, and the one at the end of its plan. */
export enum DiagnosisType { first = 6, repeated }

export const diagnosisPaper = shape({
  id: maybeId, title: maybeText, score: number,
  /** URL of the printable paper. */
  downloadUrl: maybeText,
});
export type DiagnosisPaper = Clean<typeof diagnosisPaper>;

export const getDiagnosisPaper = async (taskScheduleID?: ID, typeID?: ID) =>
  dataOf(diagnosisPaper, await requestSV.jsonp('evaluation/getScheduleExam', { taskScheduleID, typeID }));
