/*
 * Fetches a question by `aqid` where there is one, otherwise by its own id within the paper, and
 * converts the reply for display.
 */
import { requestSV } from '@/core/requests';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import type { TestAnswersOptions } from './options';

/** How pupils load the questions of their own papers. */
export const ownQuestions: Pick<TestAnswersOptions, 'loadQuestion' | 'favorites'> = {
  async loadQuestion({ aqid, id, examID }) {
    // Without either id no request is made; the result is undefined, as for a reply without data.
    if (!aqid && !id) return undefined;
    const { data } = await (aqid
      ? requestSV.jsonp('evaluation/detail', { aqid })
      : requestSV.jsonp('evaluation/getExercise', { eid: id, examID }));
    return data ? readQuestion(data) : undefined;
  },
  favorites: async () => requestSV,
};
