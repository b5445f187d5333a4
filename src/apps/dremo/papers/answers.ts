import { answersScoredBySelf } from '@/features/academy/testResults/ownQuestions';
import { reportOf } from './reportOf';

/** Leaves out the received `title`, because the report that follows self-scoring is named after the kind of paper. */
export const ownAnswers = answersScoredBySelf((paper) => reportOf({ ...paper, title: undefined }));
