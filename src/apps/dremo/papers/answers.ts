import { answersScoredBySelf } from '@/features/academy/testReports/ownQuestions';
import { reportOf } from './reportOf';

export const ownAnswers = answersScoredBySelf(reportOf);
