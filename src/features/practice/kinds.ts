import { link } from '@/core/navigation';
import { tabsCache } from '@/features/reviewCourse/tabsCache';
import { pupil } from '@/kits/pupil';
import type { ExerciseRoutes, PracticeKind } from '@/kits/questions/practice/academyRun';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';

const juniorSchool = 2;

const stepTitles: Record<number, string> = { 3: '题例学习', 8: '题例学习', 4: '诊断练习', 10: '变式训练' };
const stepTitle = (type = 0) => stepTitles[type] ?? (pupil.record?.schoolTypeID === juniorSchool ? '专题练习' : '综合练习');

const passer: ExerciseRoutes = { answered: 'passer/getExerResult', fresh: 'passer/getExer' };
const study: ExerciseRoutes = { answered: 'study/getExerResult', fresh: 'study/getExer' };
const review: ExerciseRoutes = { host: 'RA_HOST', answered: 'totalReview/getExerResult', fresh: 'totalReview/getExer' };

const strengthening = (module: number, submit: string): PracticeKind => ({
  ...passer, submit, title: () => '考点强化', button: '看报告',
  next: ({ aeid }) => link('main.strengthenReport', { aeid, module }),
});

/** The practices by the module's number, which comes with their address. */
export const practiceKinds: Record<string, PracticeKind> = {
  98: {
    answered: passer.answered, fresh: study.fresh, submit: 'study/submitWrong', title: () => '类似题', button: '下一错题',
    next: ({ nextWrongID }) => (nextWrongID ? link('main.wrongDetail', { wrongID: nextWrongID }) : undefined),
  },
  129: {
    ...review, submit: 'totalReview/post', title: ({ type }) => stepTitle(type), button: '查看报告',
    next: ({ tagID, type, scheduleType = 2 }) => link('main.reviewDetail', { tagID, type, module: 129, time: Date.now(), scheduleType }),
  },
  130: strengthening(130, 'passer/post'),
  137: strengthening(137, 'passer/comprehensivePost'),
  131: {
    ...study, submit: 'task/post', title: () => '学情评估', button: '看报告',
    next: (set) => link('main.studySituation', { scheduleID: taskOf(set), aeid: set.aeid, type: 1 }),
  },
  132: {
    ...study, submit: 'task/post', title: () => '综合测试', button: '看报告',
    next: (set) => link('main.synthesisReport', { scheduleID: taskOf(set), aeid: set.aeid, type: 5 }),
  },
};

/** The unit on which the pupil works; after a page was loaded anew only the run itself knows it. */
const taskOf = ({ scheduleID, taskScheduleID }: ExerciseSet) => tabsCache().task.scheduleID ?? scheduleID ?? taskScheduleID;

const stageTitles: Record<number, string> = { 1: '学情评估', 2: '基础巩固', 3: '考点强化', 5: '综合测试' };
const assessmentTitles: Record<number, string> = { 1: '自主会诊', 2: '对症治疗', 3: '提分检测' };

/** Finished practices. `type` comes with the address. */
export const reviewKinds: Record<string, ExerciseRoutes & { title: (type: number, set: ExerciseSet) => string | undefined }> = {
  100: { ...passer, title: (type) => stageTitles[type] },
  101: { ...passer, title: (_, { title }) => title },
  104: { answered: 'assess/getExerResult', fresh: 'assess/getExer', title: (_, { type = 0 }) => assessmentTitles[type] },
  129: { ...review, title: stepTitle },
};
