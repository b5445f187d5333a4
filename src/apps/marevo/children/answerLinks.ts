import { link } from '@/core/navigation';
import type { ResultsOptions } from '@/features/school/testResults/options';

/** Where a child's answers lead on to. */
export const answerLinks: Partial<ResultsOptions> = {
  analysis: (params) => link('main.examRecordDetail', params),
  classmates: (params) => link('main.lookMateAnswer', params),
};
