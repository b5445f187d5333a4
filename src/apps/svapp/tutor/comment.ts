import { dataOf, maybe, maybeNumber, maybeText, requestSV, shape, text, type Clean, type ID } from '@/core/requests';

const words = shape({ tname: text, portraits: maybeText, date: maybeNumber, value: text });
export type Comment = Clean<typeof words>;
export const tutorComment = maybe(words);

export const getComment = async (scheduleID?: ID) =>
  dataOf(tutorComment, await requestSV.jsonp('task/teacherAppraise', { scheduleID }));
