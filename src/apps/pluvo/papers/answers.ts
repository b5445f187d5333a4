import { answersScoredBySelf } from '@/features/academy/testResults/ownQuestions';
import { reportOf } from './reportOf';

// Later scores are given from where the paper is listed: back leads there.
export const ownAnswers = answersScoredBySelf((paper) => reportOf({ view: 'noself', ...paper }));
