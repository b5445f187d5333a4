import type { AnswerRecord } from './answers';
import { paperList } from './paperList';
import { paper, practise, type Paper } from './papers';
import { at, day, minute } from './time';

/** A test that a child took on the academy platform. */
export interface Evaluation {
  aeid: number;
  title: string;
  paper: Paper;
  date: number;
  used: number;
  /** The score, in percent of full marks. */
  scoreRate: number;
  wrong: number;
  rank: number;
  /**
   * Absent for a finished test. Otherwise:
   * - `new`: just begun
   * - `saved`: partly answered
   * - `unscored`: handed in, but the pupil has yet to self-score the written answers
   */
  state?: 'new' | 'saved' | 'unscored';
  /** For a diagnostic test: the part of the review course that it belongs to. */
  part?: number;
  /** The answers. Read them through `testRecord`, which generates them on first use. */
  record?: AnswerRecord;
}

/** A child's tests and courses on the academy platform. */
export interface Learning {
  evaluations: Evaluation[];
  /** The math course's tests that each cover one type of exercise. */
  typeTests: Evaluation[];
  mockExams: Evaluation[];
  /** The tests of the exam review course: the placement test and, if it has been taken, the final test. */
  assessments: Evaluation[];
  /** Tests taken on papers from the public list or on scanned papers, the latest first. */
  papers: Evaluation[];
  /** Names of the courses that the child has joined, such as `scoreCourse`. */
  joined: string[];
  /** Expiry times of what was paid for, by course name or `membership`. */
  paid: Partial<Record<string, number>>;
}

const membership = 'membership';

/** Returns the expiry and status of a course or the membership: 0 never paid, 1 active, 2 expired. */
export function serviceOf({ paid }: Learning, name = membership) {
  const expire = paid[name];
  return { status: expire ? (expire > Date.now() ? 1 : 2) : 0, expire };
}

/** Returns the names of the bought courses, including expired ones. */
export const boughtOf = ({ paid }: Learning) => Object.keys(paid).filter((name) => name !== membership);

/** Extends a course or the membership by `days`. */
export function extend({ paid }: Learning, days: number, name = membership) {
  paid[name] = Math.max(paid[name] ?? 0, Date.now()) + days * day;
}

const evaluationsOf = (
  child: number,
  gradeID: number,
  points: [section: string, scoreRate: number, daysAgo: number][],
  before = 0,
): Evaluation[] =>
  points.map(([section, scoreRate, daysAgo], place) => {
    const index = before + place;
    const exercises = practise(gradeID, 2, section, index, 10);
    return {
      aeid: child * 100 + index + 1,
      title: section,
      date: at(-daysAgo, '19:30'),
      used: (14 + place) * minute,
      scoreRate,
      wrong: Math.round(exercises.length * (1 - scoreRate / 100)),
      rank: 128 + place * 31,
      paper: paper(child * 100 + index + 1, 2, `${section} 测评`, exercises),
    };
  });

const newcomer: Learning = {
  evaluations: [],
  typeTests: [],
  mockExams: [],
  assessments: [],
  papers: [],
  joined: [],
  paid: {},
};

/** Creates six tests: a finished, an unscored and a half-done one on public papers, and the same on scanned papers. */
const papersOf = (child: number): Evaluation[] =>
  [0, 2, 3, 20, 21, 22].map((place, index) => {
    const { paper: one } = paperList[place]!;
    const state = [undefined, 'unscored', 'saved'][index % 3] as Evaluation['state'];
    return {
      aeid: child * 100 + 50 + index,
      title: one.title,
      paper: one,
      date: at(-index - 1, '20:40'),
      used: (31 + index) * minute,
      scoreRate: 75,
      wrong: 2,
      rank: 260,
      state,
    };
  });

const courseTests = (child: number, gradeID: number) => ({
  typeTests: evaluationsOf(
    child,
    gradeID,
    [
      ['选择题专项练习', 90, 3],
      ['填空题专项练习', 80, 9],
      ['几何证明题专项练习', 70, 15],
    ],
    20,
  ),
  mockExams: evaluationsOf(
    child,
    gradeID,
    [
      ['2025年杭州市中考数学真题', 90, 3],
      ['2024年宁波市中考数学真题', 80, 9],
      ['2024年浙江省初中学业水平考试数学模拟试卷（二）', 80, 15],
    ],
    30,
  ),
});

/** The children's initial academy data, by academy uid. */
export const learning = (): Record<number, Learning> => ({
  2001: {
    evaluations: evaluationsOf(2001, 8, [
      ['一次函数的图象', 80, 1],
      ['全等三角形的判定', 70, 2],
      ['幂的运算', 90, 3],
      ['勾股定理', 60, 4],
      ['乘法公式', 80, 5],
      ['无理数', 80, 13],
    ]),
    ...courseTests(2001, 8),
    assessments: evaluationsOf(
      2001,
      8,
      [
        ['八年级数学摸底测评', 60, 40],
        ['八年级数学终极测评', 90, 2],
      ],
      40,
    ),
    papers: [],
    joined: ['mathClearance', 'syncCourse'],
    paid: { mathClearance: at(300), membership: at(120) },
  },
  2002: {
    evaluations: evaluationsOf(2002, 10, [
      ['函数的单调性', 90, 1],
      ['基本不等式', 100, 2],
      ['集合的运算', 90, 3],
      ['函数的定义域', 90, 6],
      ['一元二次不等式', 80, 9],
    ]),
    ...courseTests(2002, 10),
    assessments: evaluationsOf(2002, 10, [['高一数学摸底测评', 70, 12]], 40),
    papers: papersOf(2002),
    joined: ['scoreCourse'],
    paid: {},
  },
  2006: {
    evaluations: evaluationsOf(2006, 10, [
      ['函数的单调性', 70, 1],
      ['函数的奇偶性', 80, 3],
      ['一元二次不等式', 60, 8],
    ]),
    ...courseTests(2006, 10),
    assessments: evaluationsOf(
      2006,
      10,
      [
        ['高一数学摸底测评', 50, 60],
        ['高一数学终极测评', 80, 3],
      ],
      40,
    ),
    papers: papersOf(2006),
    joined: ['scoreCourse'],
    paid: { scoreCourse: at(150), membership: at(210) },
  },
  2004: { ...structuredClone(newcomer), paid: { membership: at(-12) } },
  2012: { ...structuredClone(newcomer), joined: ['scoreCourse'], paid: { scoreCourse: at(-8) } },
});

export const learningOf = (all: Record<number, Learning>, child = 0) => (all[child] ??= structuredClone(newcomer));

/** Returns the child's tests of the last seven days. */
export const recent = ({ evaluations }: Learning) => evaluations.filter(({ date }) => date >= at(-6));

/** Returns the tests that the child sees in the test list. The second one counts as unfinished until the child hands in its paper. */
export const ownTests = ({ evaluations, mockExams, papers }: Learning) =>
  [...evaluations, ...mockExams].map((test, index) => ({
    ...test,
    isFinished:
      index !== 1 || papers.some(({ paper: one, record }) => one === test.paper && record?.state === 'submitted'),
  }));

/** Returns a pupil's rank among all users. A pupil who has bought the score-raising course ranks near the top. */
export const rankOf = ({ paid }: Learning) => (paid.scoreCourse ? 6 : 128);

export const allTests = ({ evaluations, typeTests, mockExams, assessments, papers }: Learning) => [
  ...evaluations,
  ...typeTests,
  ...mockExams,
  ...assessments,
  ...papers,
];

/** Converts a score rate in percent to a score on the given paper. */
export const pointsFor = (scoreRate: number, { score }: Paper) => Math.round((scoreRate * score) / 100);
