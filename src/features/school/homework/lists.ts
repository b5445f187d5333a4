import {
  dataOf,
  flag,
  id,
  listOf,
  maybeNumber,
  number,
  shape,
  text,
  type Clean,
  type ID,
  type ReplyEnvelope,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const row = { id, title: text, subject: text, date: number };

export const termHomework = shape({
  list: listOf(shape({ ...row, sceneType: number, finishItem: number, unfinishItem: number })),
});
export const classHomework = shape({
  subject: listOf(shape({ subjectID: id, subject: text })),
  /** The homework rows. `signStatus` is 1 if the parent has signed, 0 if not, and missing if no signature is required. */
  list: listOf(shape({ ...row, status: flag, signStatus: maybeNumber })),
});

export type OpenHomework = Clean<typeof termHomework>['list'][number] & TimeLeft;
export type ClassHomework = Clean<typeof classHomework>['list'][number] & TimeLeft;

interface TimeLeft {
  /** Time until the deadline, in milliseconds, by the server's clock. */
  left: number;
}

const withTimeLeft = <Row extends { date: number }>(rows: Row[], { systime = Date.now() }: ReplyEnvelope) =>
  rows.map((one) => ({ ...one, left: one.date - systime }));

type Asking = Pick<Classroom, 'request'>;

/** Reads the unfinished homework from a reply. */
export const openHomeworkIn = (reply: ReplyEnvelope): OpenHomework[] =>
  withTimeLeft(dataOf(termHomework, reply).list, reply);

/** Loads a page of the pupil's unfinished homework of this term. */
export const getTermHomework = async ({ request }: Asking, params: { uid: ID; start: number; len: number }) =>
  openHomeworkIn(await request.jsonp('stuhomework/term', { _host: 'BV3_HOST', ...params }));

export interface ClassHomeworkQuery {
  uid: ID;
  /** Id of a class or of a group within a class; omit for all classes. */
  classID?: ID;
  subjectID?: ID;
  /** 1 to request the list of subjects too. */
  subjectInt: 0 | 1;
  /** Pass 6 to list online lessons instead of homework. */
  type?: ID;
  start: number;
  len: number;
}

/** Reads the homework rows, finished and unfinished, from a reply. */
export const homeworkIn = (reply: ReplyEnvelope): ClassHomework[] =>
  withTimeLeft(dataOf(classHomework, reply).list, reply);

/** Loads a page of a class's homework, and the subjects that have homework. */
export async function getClassHomework({ request }: Asking, params: ClassHomeworkQuery) {
  const reply = await request.jsonp('stuhomework/list', { _host: 'BV3_HOST', ...params });
  return {
    subjects: dataOf(classHomework, reply).subject.map(({ subjectID, subject: name }) => ({ id: subjectID, name })),
    homework: homeworkIn(reply),
  };
}

/** Sends the child a reminder of unfinished homework. */
export const remindChild = ({ request }: Asking, childID: ID) => request.jsonp('pjob/remind', { childID });
