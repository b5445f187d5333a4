import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { SchoolStage } from '@/core/session';
import { wait } from '@/core/wait';
import type { CourseStat } from '@/kits/pupil/courses';
import { homeTab } from './tabs';

type Flags = Pick<CourseStat, 'joinStat' | 'buyStat'>;

export interface CourseCard {
  title: string;
  subtitle: string;
  count: string;
  note: string;
  open: (courses: Flags) => unknown;
}

export const openMathCourse = ({ joinStat }: Flags) =>
  joinStat.mathClearance
    ? useNavigation().go('main.selvo', { type: 1 })
    : useNavigation().go('main.buyIntroduce', { type: 1 });

async function openScoreCourse({ buyStat }: Flags) {
  if (buyStat.scoreCourse !== 1) return useNavigation().go('main.buyIntroduce', { type: 0 });
  usePrompt().showTip('你已购买课程，正在为你\n跳转到我的在学课程页面...');
  await wait(1000);
  homeTab.show('study');
}

const querlo = (note: string): CourseCard => ({
  title: 'Querlo.赢课程',
  subtitle: 'Querlo.赢',
  count: '1W+',
  note,
  open: openMathCourse,
});

/** The courses on offer, by school stage. */
export const courseCards: Record<number, CourseCard[]> = {
  [SchoolStage.primary]: [querlo('考点查补+考点强化，有效提分')],
  [SchoolStage.junior]: [querlo('10个专题，454节名师微课，个性化查漏补缺精准辅导')],
  [SchoolStage.senior]: [
    querlo('高考数学个性化查漏补缺辅导， 系统有效的提分体系'),
    {
      title: '高考数学名师提分',
      subtitle: '高考数学名师提分课程',
      count: '2312',
      note: '平均17年一线名校教学经验的老师亲自传授Pluvo之法',
      open: openScoreCourse,
    },
  ],
};
