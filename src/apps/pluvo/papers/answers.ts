import { answersScoredBySelf } from '@/features/academy/testResults/ownQuestions';
import { reportOf } from './reportOf';

// Pluvo's options for viewing and self-scoring a paper's answers. `view` defaults to 'noself', which makes the back
// button of a diagnosis report return to the previous screen instead of opening the study plan.
export const ownAnswers = answersScoredBySelf((paper) => reportOf({ view: 'noself', ...paper }));
