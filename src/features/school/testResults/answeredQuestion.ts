import { maybeId, maybeNumber, shape, listOf, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { resultsOptions } from './options';

const extras = shape({ aeid: maybeId, wrongID: maybeId, item: listOf(shape({ likeNum: maybeNumber })) });

/** A question with the child's answer. */
export interface AnsweredQuestion extends Question {
  /** The record of the paper that it was answered in. */
  aeid?: ID;
  /** Its place in the book of wrong questions; absent for what was right. */
  wrongID?: ID;
  /** How many classmates like the answer, by item. */
  likes: number[];
}

export interface WantedQuestion {
  /** The child's answer; without one the bare exercise of the paper is asked for. */
  aqid?: ID;
  id?: ID;
  examID?: ID;
  uid?: ID;
}

export async function getAnsweredQuestion({ request }: Pick<Classroom, 'request'>, { aqid, id, examID, uid }: WantedQuestion): Promise<AnsweredQuestion | undefined> {
  if (!aqid && !id) return undefined;
  const { answer, exercise } = resultsOptions.chosen.routes;
  const { data } = await request.jsonp(...(aqid ? answer({ aqid, uid }) : exercise({ id, examID, uid })));
  if (!data) return undefined;
  const { aeid, wrongID, item } = extras(data);
  return { ...readQuestion(data), aeid, wrongID: Number(wrongID) ? wrongID : undefined, likes: item.map(({ likeNum = 0 }) => likeNum) };
}
