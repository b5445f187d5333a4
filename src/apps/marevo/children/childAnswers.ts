import { link } from '@/core/navigation';
import type { TestAnswersOptions } from '@/features/academy/testResults/options';
import { getAnsweredQuestion } from '@/features/school/testResults/answeredQuestion';
import { enterClassroom } from '@/kits/pupil';

/** Parents look at what a child has answered. */
export const childAnswers: TestAnswersOptions = {
  loadQuestion: async (wanted) => getAnsweredQuestion(await enterClassroom(), wanted),
  favorites: async () => (await enterClassroom()).request,
  classTests: link('main.correctRecord'),
};
