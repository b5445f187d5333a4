import { paper, practise, type Paper } from './papers';
import { at, day, minute } from './time';

/** A test that a child took on the academy platform. */
export interface Evaluation {
  aeid: number;
  title: string;
  paper: Paper;
  date: number;
  used: number;
  /** In percent of the full score. */
  scoreRate: number;
  wrong: number;
  rank: number;
}

/** What the academy platform knows of a child. */
export interface Learning {
  evaluations: Evaluation[];
  reviewDone: number;
  reviewTotal: number;
  /** Courses, by their names in the platform's flags. */
  joined: string[];
  bought: string[];
  membership: { status: number; expire?: number };
}

const evaluationsOf = (child: number, gradeID: number, points: [section: string, scoreRate: number, daysAgo: number][]): Evaluation[] =>
  points.map(([section, scoreRate, daysAgo], index) => {
    const exercises = practise(gradeID, 2, section, index, 10);
    return {
      aeid: child * 100 + index + 1, title: section, date: at(-daysAgo, '19:30'), used: (14 + index) * minute, scoreRate,
      wrong: Math.round(exercises.length * (1 - scoreRate / 100)), rank: 128 + index * 31,
      paper: paper(child * 100 + index + 1, 2, `${section} 测评`, exercises),
    };
  });

const newcomer: Learning = { evaluations: [], reviewDone: 0, reviewTotal: 0, joined: [], bought: [], membership: { status: 0 } };

/** By academy uid. */
export const learning = (): Record<number, Learning> => ({
  2001: {
    evaluations: evaluationsOf(2001, 8, [['一次函数的图象', 80, 0], ['全等三角形的判定', 70, 1], ['幂的运算', 90, 2], ['勾股定理', 60, 4], ['乘法公式', 80, 5], ['无理数', 80, 13]]),
    reviewDone: 3, reviewTotal: 18, joined: ['mathClearance'], bought: ['mathClearance'], membership: { status: 1, expire: Date.now() + 120 * day },
  },
  2002: {
    evaluations: evaluationsOf(2002, 10, [['函数的单调性', 90, 0], ['基本不等式', 100, 2], ['集合的运算', 90, 3], ['函数的定义域', 90, 6], ['一元二次不等式', 80, 9]]),
    reviewDone: 7, reviewTotal: 24, joined: ['scoreCourse'], bought: [], membership: { status: 0 },
  },
});

export const learningOf = (all: Record<number, Learning>, child = 0) => all[child] ??= structuredClone(newcomer);

/** The evaluations of the last seven days. */
export const recent = ({ evaluations }: Learning) => evaluations.filter(({ date }) => date >= at(-6));
