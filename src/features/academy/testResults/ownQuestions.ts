import { appConf } from '@/core/config/appConf';
import type { Link } from '@/core/navigation';
import { requestSV } from '@/core/requests';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import type { PaperParams, TestAnswersOptions } from './options';

/** Options for loading and favouriting the questions of a pupil's own papers. */
export const ownQuestions: Pick<TestAnswersOptions, 'loadQuestion' | 'favorites'> = {
  async loadQuestion({ aqid, id, examID }) {
    if (!aqid && !id) return undefined;
    const { data } = await (aqid
      ? requestSV.jsonp('evaluation/detail', { aqid })
      : requestSV.jsonp('evaluation/getExercise', { eid: id, examID }));
    return data ? readQuestion(data) : undefined;
  },
  favorites: async () => requestSV,
};

/** Returns the options for apps where pupils view their answers and self-score the written ones. */
export const answersScoredBySelf = (next: (paper: PaperParams) => Link): TestAnswersOptions => ({
  ...ownQuestions,
  selfScoring: {
    send: (scores) => requestSV.post('evaluation/selfAppraises', { data: { app: appConf.appKey, appraise: [scores] } }),
    next,
  },
});
