import { link } from '@/core/navigation';
import type { ReviewKind } from '@/features/academy/practice/kinds';
import { stepRoutes, stepTitle, taskOf } from '@/features/academy/reviewCourse/practice/stepPractice';
import type { ExerciseRoutes, PracticeKind } from '@/kits/questions/practice/academyRun';
import { stageNames } from '../points/stages';
import { ChapterStage } from '../review/chapter';

const passer: ExerciseRoutes = { answered: 'passer/getExerResult', fresh: 'passer/getExer' };
const assess: ExerciseRoutes = { answered: 'assess/getExerResult', fresh: 'assess/getExer' };

/** A practice that belongs to a stage of the pupil's task. */
const taskPractice = (title: string, submit: string, type: ChapterStage): PracticeKind => ({
  ...passer, submit, title: () => title, button: '看报告',
  next: ({ taskScheduleID, aeid }) => link('main.sectionReport', { scheduleID: taskScheduleID, aeid, type }),
});

/** The practices by the module's number, which comes with their address. */
export const kinds: Record<string, PracticeKind> = {
  99: {
    ...stepRoutes, submit: 'study/post', submitHost: 'SV_HOST', title: ({ title = '' }) => title, button: '下一题', next: () => undefined,
  },
  100: taskPractice('学情评估', 'task/post', ChapterStage.assessment),
  101: {
    ...passer, submit: 'passer/post', title: ({ title = '' }) => title, button: '看报告',
    next: ({ aeid }) => link('main.strengthenReport', { aeid }),
  },
  102: taskPractice('考点强化', 'passer/post', ChapterStage.strengthening),
  103: taskPractice('综合测试', 'task/post', ChapterStage.synthesis),
  104: {
    ...assess, submit: 'assess/post', title: ({ type = 0 }) => stageNames[type] ?? '', button: '看报告',
    next: ({ aeid }) => link('main.selfDiagReport', { aeid, isNew: 1 }),
  },
  105: {
    ...stepRoutes, submit: 'totalReview/post', title: ({ type }) => stepTitle(type), button: '查看报告',
    async next(set) {
      taskOf(set);
      return link('main.reviewDetail', { tagID: set.tagID, type: set.type, module: 105, scheduleType: 1 });
    },
  },
};

/** How they are read once they are finished; others are the same in every app. */
export const reviews: Record<string, ReviewKind> = {
  104: { ...assess, title: (_, { type = 0 }) => stageNames[type] },
  105: { ...stepRoutes, title: stepTitle },
};
