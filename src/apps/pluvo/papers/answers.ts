import { appConf } from '@/core/config/appConf';
import { requestSV } from '@/core/requests';
import type { TestAnswersOptions } from '@/features/testReports/options';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { reportOf } from './reportOf';

/** Pupils look at their answers, and score the written ones. */
export const ownAnswers: TestAnswersOptions = {
  async loadQuestion({ aqid, id, examID }) {
    if (!aqid && !id) return undefined;
    const { data } = await (aqid
      ? requestSV.jsonp('evaluation/detail', { aqid })
      : requestSV.jsonp('evaluation/getExercise', { eid: id, examID }));
    return data ? readQuestion(data) : undefined;
  },
  favorites: async () => requestSV,
  selfScoring: {
    send: (scores) => requestSV.post('evaluation/selfAppraises', { data: { app: appConf.appKey, appraise: [scores] } }),
    // Later scores are given from where the paper is listed: back leads there.
    next: (paper) => reportOf({ view: 'noself', ...paper }),
  },
};
