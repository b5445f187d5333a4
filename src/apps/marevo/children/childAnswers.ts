import { link } from '@/core/navigation';
import type { TestAnswersOptions } from '@/features/academy/testResults/options';
import { enterClassroom } from '@/kits/pupil';

/** Options of the answer screens for parents, who view a child's answers. */
export const childAnswers: TestAnswersOptions = {
  async loadQuestion(wanted) {
    const { getAnsweredQuestion } = await import('@/features/school/testResults/answeredQuestion');
    return getAnsweredQuestion(await enterClassroom(), wanted);
  },
  favorites: async () => (await enterClassroom()).request,
  classTests: link('main.correctRecord'),
};
