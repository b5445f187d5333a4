import { answersScoredBySelf } from '@/features/academy/testResults/ownQuestions';
import { reportOf } from './reportOf';

// `view` defaults to 'noself', so that going back from the report returns to the list
// from which the paper was scored, rather than to the study plan.
export const ownAnswers = answersScoredBySelf((paper) => reportOf({ view: 'noself', ...paper }));
