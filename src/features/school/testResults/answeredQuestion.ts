import { maybeId, maybeNumber, nonzeroId, shape, listOf, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { resultsOptions } from './options';

const extras = shape({ aeid: nonzeroId, wrongID: maybeId, item: listOf(shape({ likeNum: maybeNumber })) });

/** A question with the child's answer. */
export interface AnsweredQuestion extends Question {
  /** Id of the answered paper that this answer belongs to. */
  aeid?: ID;
  /** Id of the question's entry in the wrong-question book; undefined if it has none. */
  wrongID?: ID;
  /** For each item, the number of classmates who liked the answer. */
  likes: number[];
}

export interface WantedQuestion {
  /** Id of the pupil's answer. If it is missing, the question is loaded by `id`, without an answer. */
  aqid?: ID;
  id?: ID;
  examID?: ID;
  uid?: ID;
}

export async function getAnsweredQuestion(
  { request }: Pick<Classroom, 'request'>,
  { aqid, id, examID, uid }: WantedQuestion,
): Promise<AnsweredQuestion | undefined> {
  if (!aqid && !id) return undefined;
  const { answer, exercise } = resultsOptions.chosen.routes;
  const { data } = await request.jsonp(...(aqid ? answer({ aqid, uid }) : exercise({ id, examID, uid })));
  if (!data) return undefined;
  const { aeid, wrongID, item } = extras(data);
  return {
    ...readQuestion(data),
    aeid,
    wrongID: Number(wrongID) ? wrongID : undefined,
    likes: item.map(({ likeNum = 0 }) => likeNum),
  };
}
