import { answersScoredBySelf } from '@/features/academy/testResults/ownQuestions';
import { reportOf } from './reportOf';

export const ownAnswers = answersScoredBySelf(reportOf);
