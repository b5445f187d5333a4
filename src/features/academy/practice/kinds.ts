import { link } from '@/core/navigation';
import type { ExerciseRoutes, PracticeKind } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';

/** API routes and screen title for reviewing one kind of finished practice. `title` gets the URL's `type` parameter. */
export type ReviewKind = ExerciseRoutes & { title: (type: number, set: ExerciseSet) => string | undefined };

const passer: ExerciseRoutes = { answered: 'passer/getExerResult', fresh: 'passer/getExer' };

const strengthening = (module: PracticeModule, submit: string): PracticeKind => ({
  ...passer,
  submit,
  title: () => '考点强化',
  button: '看报告',
  next: ({ aeid }) => link('main.strengthenReport', { aeid, module }),
});

/** The practices that every app has, keyed by the URL's `module` parameter. */
export const commonKinds: Record<string, PracticeKind> = {
  [PracticeModule.similar]: {
    answered: passer.answered,
    fresh: 'study/getExer',
    submit: 'study/submitWrong',
    title: () => '类似题',
    button: '下一错题',
    next: ({ nextWrongID }) => (nextWrongID ? link('main.wrongDetail', { wrongID: nextWrongID }) : undefined),
  },
  [PracticeModule.sectionPoint]: strengthening(PracticeModule.sectionPoint, 'passer/post'),
  [PracticeModule.unitPoint]: strengthening(PracticeModule.unitPoint, 'passer/comprehensivePost'),
};

const stageTitles: Record<number, string> = { 1: '学情评估', 2: '基础巩固', 3: '考点强化', 5: '综合测试' };

export const commonReviews: Record<string, ReviewKind> = {
  [PracticeModule.unit]: { ...passer, title: (type) => stageTitles[type] },
  [PracticeModule.examPoint]: { ...passer, title: (_, { title }) => title },
};
