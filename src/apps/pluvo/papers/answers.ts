import { appConf } from '@/core/config/appConf';
import { requestSV } from '@/core/requests';
import type { TestAnswersOptions } from '@/features/testReports/options';
import { ownQuestions } from '@/features/testReports/ownQuestions';
import { reportOf } from './reportOf';

/** Pupils look at their answers, and score the written ones. */
export const ownAnswers: TestAnswersOptions = {
  ...ownQuestions,
  selfScoring: {
    send: (scores) => requestSV.post('evaluation/selfAppraises', { data: { app: appConf.appKey, appraise: [scores] } }),
    // Later scores are given from where the paper is listed: back leads there.
    next: (paper) => reportOf({ view: 'noself', ...paper }),
  },
};
