import { link } from '@/core/navigation';
import { getAnsweredQuestion } from '@/features/results/answeredQuestion';
import type { TestAnswersOptions } from '@/features/testReports/options';
import { enterClassroom } from '@/kits/pupil';

/** Parents look at what a child has answered. */
export const childAnswers: TestAnswersOptions = {
  loadQuestion: async (wanted) => getAnsweredQuestion(await enterClassroom(), wanted),
  favorites: async () => (await enterClassroom()).request,
  classTests: link('main.correctRecord'),
};
