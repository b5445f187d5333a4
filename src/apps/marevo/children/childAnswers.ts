import { link } from '@/core/navigation';
import type { TestAnswersOptions } from '@/features/academy/testResults/options';
import { getClassroom } from '@/kits/pupil';

/** Marevo's options for the screens that show a child's test answers. */
export const childAnswers: TestAnswersOptions = {
  async loadQuestion(wanted) {
    const { getAnsweredQuestion } = await import('@/features/school/testResults/answeredQuestion');
    return getAnsweredQuestion(await getClassroom(), wanted);
  },
  favorites: async () => (await getClassroom()).request,
  classTests: link('main.correctRecord'),
};
