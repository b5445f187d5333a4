import { link } from '@/core/navigation';
import type { ReviewKind } from '@/features/academy/practice/kinds';
import { stepRoutes, stepTitle, taskOf } from '@/features/academy/reviewCourse/practice/stepPractice';
import type { ExerciseRoutes, PracticeKind } from '@/kits/questions/practice/academyRun';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';

const study: ExerciseRoutes = { answered: 'study/getExerResult', fresh: 'study/getExer' };

/** Options for each kind of practice in the review course, keyed by `PracticeModule`. */
export const courseKinds: Record<string, PracticeKind> = {
  [PracticeModule.courseStep]: {
    ...stepRoutes,
    submit: 'totalReview/post',
    title: ({ type }) => stepTitle(type),
    button: '查看报告',
    async next(set) {
      const { tagID, type, scheduleType = 2 } = set;
      return link('main.reviewDetail', {
        tagID,
        type,
        module: PracticeModule.courseStep,
        time: Date.now(),
        scheduleType,
        scheduleID: taskOf(set),
      });
    },
  },
  [PracticeModule.unitAssessment]: {
    ...study,
    submit: 'task/post',
    title: () => '学情评估',
    button: '看报告',
    next: (set) => link('main.studySituation', { scheduleID: taskOf(set), aeid: set.aeid, type: 1 }),
  },
  [PracticeModule.unitTest]: {
    ...study,
    submit: 'task/post',
    title: () => '综合测试',
    button: '看报告',
    next: (set) => link('main.synthesisReport', { scheduleID: taskOf(set), aeid: set.aeid, type: 5 }),
  },
};

const assessmentTitles: Record<number, string> = { 1: '自主会诊', 2: '对症治疗', 3: '提分检测' };

export const courseReviews: Record<string, ReviewKind> = {
  [PracticeModule.checkAndFill]: {
    answered: 'assess/getExerResult',
    fresh: 'assess/getExer',
    title: (_, { type = 0 }) => assessmentTitles[type],
  },
  [PracticeModule.courseStep]: { ...stepRoutes, title: stepTitle },
};
