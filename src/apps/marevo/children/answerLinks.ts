import { link } from '@/core/navigation';
import type { ResultsOptions } from '@/features/school/testResults/options';

/** Links to the screens that can be opened from a child's answers. */
export const answerLinks: Partial<ResultsOptions> = {
  analysis: (params) => link('main.examRecordDetail', params),
  classmates: (params) => link('main.lookMateAnswer', params),
};
