import { answersScoredBySelf } from '@/features/testReports/ownQuestions';
import { reportOf } from './reportOf';

export const ownAnswers = answersScoredBySelf(reportOf);
