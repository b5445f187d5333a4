import { link } from '@/core/navigation';
import type { TestAnswersOptions } from '@/features/academy/testResults/options';
import { enterClassroom } from '@/kits/pupil';

/** Marevo's options for the screens that show a child's test answers. */
export const childAnswers: TestAnswersOptions = {
  async loadQuestion(wanted) {
    const { getAnsweredQuestion } = await import('@/features/school/testResults/answeredQuestion');
    return getAnsweredQuestion(await enterClassroom(), wanted);
  },
  favorites: async () => (await enterClassroom()).request,
  classTests: link('main.correctRecord'),
};
