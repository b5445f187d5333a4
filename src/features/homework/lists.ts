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

export type TermHomework = Clean<typeof termHomework>['list'][number] & TimeLeft;
export type ClassHomework = Clean<typeof classHomework>['list'][number] & TimeLeft;

interface TimeLeft {
  /** Until it is due, in milliseconds and by the server's clock. */
  left: number;
}

const withTimeLeft = <Row extends { date: number }>(rows: Row[], { systime = Date.now() }: ReplyEnvelope) =>
  rows.map((one) => ({ ...one, left: one.date - systime }));

type Asking = Pick<Classroom, 'request'>;

/** What a pupil has not finished this term. */
export async function getTermHomework({ request }: Asking, params: { uid: ID; start: number; len: number }): Promise<TermHomework[]> {
  const reply = await request.jsonp('stuhomework/term', { _host: 'BV3_HOST', ...params });
  return withTimeLeft(dataOf(termHomework, reply).list, reply);
}

export interface ClassHomeworkQuery {
  uid: ID;
  /** Also the id of a group in a class. */
  classID: ID;
  subjectID?: ID;
  /** 1: the subjects are wanted too. */
  subjectInt: 0 | 1;
  /** 6: online lessons. */
  type?: ID;
  start: number;
  len: number;
}

/** All homework of a class, with the subjects that there is some in. */
export async function getClassHomework({ request }: Asking, params: ClassHomeworkQuery) {
  const reply = await request.jsonp('stuhomework/list', { _host: 'BV3_HOST', ...params });
  const { list, subject } = dataOf(classHomework, reply);
  return {
    subjects: subject.map(({ subjectID, subject: name }) => ({ id: subjectID, name })),
    homework: withTimeLeft(list, reply),
  };
}

/** Sends the child a reminder of what is still to be done. */
export const remindChild = ({ request }: Asking, childID: ID) => request.jsonp('pjob/remind', { childID });
