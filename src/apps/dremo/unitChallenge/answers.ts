import { appConf } from '@/core/config/appConf';
import { link } from '@/core/navigation';
import { requestSV } from '@/core/requests';
import type { TestAnswersOptions } from '@/features/academy/testResults/options';
import { ownQuestions } from '@/features/academy/testResults/ownQuestions';
import { pupil } from '@/kits/pupil';

/**
 * Options for viewing and self-scoring the answers of a unit challenge. The scores are
 * sent to the textbook courses' host, and then the report opens.
 */
export const unitAnswers: TestAnswersOptions = {
  ...ownQuestions,
  detail: (answer) => link('main.unitTestDetail', answer),
  selfScoring: {
    warning: '你还有题目未进行评分,未作自评题目不得分，会影响到报告的准确性，你确定要跳过自评吗？',
    send: (scores, { teachCourseRecordID, examID }) =>
      requestSV.post('passer/selfAppraises', {
        _host: 'SVWEB_HOST',
        data: JSON.stringify({
          app: appConf.appKey,
          appraise: [scores],
          teachCourseRecordID,
          examID,
          uid: pupil.accountID,
        }),
      }),
    next: ({ aeid }) => link('main.unitReport', { answerExamID: aeid }),
  },
};
