import { SchoolStage } from '@/core/session';
import type { FeatureName } from '../launcher/features';

export interface CourseCard {
  title: string;
  subtitle: string;
  note: string;
  opens: FeatureName;
}

const querlo = (title: string, note: string): CourseCard => ({
  title,
  subtitle: 'Querlo.赢',
  note,
  opens: 'mathCourse',
});

/** The courses to recommend, by school stage. */
export const courseCards: Record<number, CourseCard[]> = {
  [SchoolStage.primary]: [querlo('小学数学提分学习', '考点查补+考点强化，有效提分')],
  [SchoolStage.junior]: [querlo('中考数学冲刺学习', '10个专题，454节名师微课，个性化查漏补缺精准辅导')],
  [SchoolStage.senior]: [
    querlo('高考冲刺学习', '高考数学个性化查漏补缺辅导， 系统有效的提分体系'),
    {
      title: '高考数学名师提分',
      subtitle: '高考数学名师提分课程',
      note: '授课名师平均拥有17年一线名校教学经验',
      opens: 'scoreCourse',
    },
  ],
};
