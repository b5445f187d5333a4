import { dataOf, flag, id, listOf, maybeNumber, number, shape, text, type Clean, type ID, type ReplyEnvelope } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const row = { id, title: text, subject: text, date: number };

export const termHomework = shape({
  list: listOf(shape({ ...row, sceneType: number, finishItem: number, unfinishItem: number })),
});
export const classHomework = shape({
  subject: listOf(shape({ subjectID: id, subject: text })),
  /** A row without `signStatus` wants no signature. */
  list: listOf(shape({ ...row, status: flag, signStatus: maybeNumber })),
});

export type OpenHomework = Clean<typeof termHomework>['list'][number] & TimeLeft;
export type ClassHomework = Clean<typeof classHomework>['list'][number] & TimeLeft;

interface TimeLeft {
  /** Until it is due, in milliseconds and by the server's clock. */
  left: number;
}

const withTimeLeft = <Row extends { date: number }>(rows: Row[], { systime = Date.now() }: ReplyEnvelope) =>
  rows.map((one) => ({ ...one, left: one.date - systime }));

type Asking = Pick<Classroom, 'request'>;

/** What a reply tells of homework that is not finished. */
export const openHomeworkIn = (reply: ReplyEnvelope): OpenHomework[] => withTimeLeft(dataOf(termHomework, reply).list, reply);

/** What a pupil has not finished this term. */
export const getTermHomework = async ({ request }: Asking, params: { uid: ID; start: number; len: number }) =>
  openHomeworkIn(await request.jsonp('stuhomework/term', { _host: 'BV3_HOST', ...params }));

export interface ClassHomeworkQuery {
  uid: ID;
  /** Also the id of a group in a class; absent for all classes. */
  classID?: ID;
  subjectID?: ID;
  /** 1: the subjects are wanted too. */
  subjectInt: 0 | 1;
  /** 6: online lessons. */
  type?: ID;
  start: number;
  len: number;
}

/** Homework that is done and that is not. */
export const homeworkIn = (reply: ReplyEnvelope): ClassHomework[] => withTimeLeft(dataOf(classHomework, reply).list, reply);

/** All homework of a class, with the subjects that there is some in. */
export async function getClassHomework({ request }: Asking, params: ClassHomeworkQuery) {
  const reply = await request.jsonp('stuhomework/list', { _host: 'BV3_HOST', ...params });
  return {
    subjects: dataOf(classHomework, reply).subject.map(({ subjectID, subject: name }) => ({ id: subjectID, name })),
    homework: homeworkIn(reply),
  };
}

/** Sends the child a reminder of what is still to be done. */
export const remindChild = ({ request }: Asking, childID: ID) => request.jsonp('pjob/remind', { childID });
