import { link } from '@/core/navigation';
import type { ReviewKind } from '@/features/academy/practice/kinds';
import { stepRoutes, stepTitle, taskOf } from '@/features/academy/reviewCourse/practice/stepPractice';
import type { ExerciseRoutes, PracticeKind } from '@/kits/questions/practice/academyRun';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { stageNames } from '../points/stages';
import { ChapterStage } from '../review/chapter';

const passer: ExerciseRoutes = { answered: 'passer/getExerResult', fresh: 'passer/getExer' };
const assess: ExerciseRoutes = { answered: 'assess/getExerResult', fresh: 'assess/getExer' };

/** Builds the options for a practice that is one learning stage (`type`) of the pupil's current chapter. */
const taskPractice = (title: string, submit: string, type: ChapterStage): PracticeKind => ({
  ...passer,
  submit,
  title: () => title,
  button: '看报告',
  next: ({ taskScheduleID, aeid }) => link('main.sectionReport', { scheduleID: taskScheduleID, aeid, type }),
});

/** The kinds of practice, keyed by the `module` number in the URL. */
export const kinds: Record<string, PracticeKind> = {
  [PracticeModule.photographed]: {
    ...stepRoutes,
    submit: 'study/post',
    submitHost: 'SV_HOST',
    title: ({ title = '' }) => title,
    button: '下一题',
    next: () => undefined,
  },
  [PracticeModule.unit]: taskPractice('学情评估', 'task/post', ChapterStage.assessment),
  [PracticeModule.examPoint]: {
    ...passer,
    submit: 'passer/post',
    title: ({ title = '' }) => title,
    button: '看报告',
    next: ({ aeid }) => link('main.strengthenReport', { aeid }),
  },
  [PracticeModule.taskPoints]: taskPractice('考点强化', 'passer/post', ChapterStage.strengthening),
  [PracticeModule.taskTest]: taskPractice('综合测试', 'task/post', ChapterStage.synthesis),
  [PracticeModule.checkAndFill]: {
    ...assess,
    submit: 'assess/post',
    title: ({ type = 0 }) => stageNames[type] ?? '',
    button: '看报告',
    next: ({ aeid }) => link('main.selfDiagReport', { aeid, isNew: 1 }),
  },
  [PracticeModule.greatReview]: {
    ...stepRoutes,
    submit: 'totalReview/post',
    title: ({ type }) => stepTitle(type),
    button: '查看报告',
    next: (set) =>
      link('main.reviewDetail', {
        tagID: set.tagID,
        type: set.type,
        module: PracticeModule.greatReview,
        scheduleType: 1,
        scheduleID: taskOf(set),
      }),
  },
};

/** Options for reviewing finished practices. Kinds not listed here use the shared defaults. */
export const reviews: Record<string, ReviewKind> = {
  [PracticeModule.checkAndFill]: { ...assess, title: (_, { type = 0 }) => stageNames[type] },
  [PracticeModule.greatReview]: { ...stepRoutes, title: stepTitle },
};
