import { answersScoredBySelf } from '@/features/academy/testResults/ownQuestions';
import { reportOf } from './reportOf';

/** Pluvo's options for viewing and self-scoring a paper's answers. */
export const ownAnswers = answersScoredBySelf(reportOf);
