import {
  dataOf,
  flag,
  id,
  listOf,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const author = { id, uid: id, portrait: maybeText, uname: text };

export const questionList = shape({
  questions: listOf(
    shape({
      ...author,
      question: text,
      /** True if the current user has tapped "同问" (I have the same question). `also` counts the users who have tapped it. */
      isAlso: flag,
      also: number,
      date: maybeNumber,
      answer: listOf(shape({ ...author, answer: text })),
    }),
  ),
});
export const createdQuestion = shape({ questionID: id });
export const createdAnswer = shape({ answerID: id });

export type TeacherQuestion = Clean<typeof questionList>['questions'][number];
export type Answer = TeacherQuestion['answer'][number];

/** Identifies a homework's message board. `type` is 5 in the parents' app and 4 in zor. */
export interface Board {
  assignmentID?: ID;
  classID?: ID;
  type?: ID;
}

type Asking = Pick<Classroom, 'request'>;

/**
 * Common parameters of the board's requests. `uid: null` sends them in the signed-in user's
 * own name; otherwise a parent's request would carry the child's uid.
 */
const asWriter = { _host: 'BV3_HOST', uid: null } as const;

export const getQuestions = async ({ request }: Asking, board: Board, start: number, len: number) =>
  dataOf(questionList, await request.jsonp('message/question', { ...asWriter, ...board, start, len })).questions;

export async function askQuestion({ request }: Asking, { assignmentID, classID }: Board, question: string) {
  const reply = await request.jsonp('message/ask', { ...asWriter, assignmentID, classID, question });
  return { id: dataOf(createdQuestion, reply).questionID, date: reply.systime ?? Date.now() };
}

export const answerQuestion = async ({ request }: Asking, questionID: ID, answer: string) =>
  dataOf(createdAnswer, await request.jsonp('message/answer', { ...asWriter, questionID, answer })).answerID;

export const setAlso = ({ request }: Asking, questionID: ID, isAlso: boolean) =>
  request.jsonp(isAlso ? 'message/also' : 'message/cancelAlso', { ...asWriter, questionID });

export const removeQuestion = ({ request }: Asking, questionID: ID) =>
  request.jsonp('message/delQuestion', { ...asWriter, questionID });
export const removeAnswer = ({ request }: Asking, answerID: ID) =>
  request.jsonp('message/delAnswer', { ...asWriter, answerID });
