/*
 * Builds the sample school's class tests and exams from short notes, and finds those that concern
 * a pupil. `classTests` and `exams` turn the notes into sittings dated relative to today;
 * `openSchool` calls both, sorts the tests by the time they were given and indexes the sittings by
 * id. The lookups then work on the school passed in and match its tests and exams against the
 * pupil's classes. Pupils' answers are not built here: `testsOf` gets them through `recordOf`.
 */
import { recordOf, Scene, type AnswerRecord, type Sitting } from './answers';
import { classesOf } from './classes';
import { examPapers, paper, practise, type Paper } from './papers';
import type { School } from './school';
import type { SubjectID } from './subjects';
import { at, day, hour } from './time';

/** Kinds of class tests, as the platform numbers them. */
export const enum TestKind {
  /**
   * Numbering starts at 0, so this kind is falsy: compare with it explicitly. A member inserted
   * before others would shift their numbers.
   */
  scanned,
  online,
  self,
  pen,
}

export interface ClassTest {
  /** The test's id, which is also the id of its sitting. */
  id: number;
  kind: TestKind;
  subject: SubjectID;
  teacher: number;
  sitting: Sitting;
  hasDeadline: boolean;
}

/**
 * `daysAgo` is negative for a day still to come. `rest` is spread last into the sitting, so it can
 * replace any derived field.
 */
type TestNotes = [
  kind: TestKind,
  subject: SubjectID,
  title: string,
  section: string,
  daysAgo: number,
  rest?: Partial<Sitting>,
];

const chen = 52001;

/**
 * Append new notes at the end of a class's list: the position gives the test its id and is also
 * passed to `practise`, so an insertion changes the tests after it.
 */
const testsOfClass: Record<number, TestNotes[]> = {
  301: [
    [TestKind.scanned, 2, '第十五章 一次函数 单元测试', '一次函数的图象', 0, { open: { [chen]: 'new' } }],
    [TestKind.scanned, 4, '光的反射 课堂小测', '光的反射', 0, { open: { [chen]: 'saved' } }],
    [TestKind.scanned, 1, '古诗文默写 小测', '古诗文默写', 2],
    [TestKind.scanned, 3, 'Unit 2 单元测试', '频度副词', 5],
    [TestKind.scanned, 2, '第十四章 整式的乘法 单元测试', '幂的运算', 9],
    [TestKind.scanned, 4, '物态变化 单元测试', '熔化和凝固', 16],
    [TestKind.scanned, 1, '第二单元 测试', '词语运用', 23],
    [TestKind.scanned, 2, '第十二章 全等三角形 单元测试', '勾股定理', 33],
    [TestKind.scanned, 3, 'Unit 1 单元测试', '一般过去时', 41],
    [TestKind.scanned, 2, '第十一章 三角形 单元测试', '多边形的内角和', 58],
    [TestKind.scanned, 4, '声现象 单元测试', '声音的特性', 65],
    [TestKind.scanned, 1, '第一单元 测试', '字音字形', 72],
    [TestKind.online, 3, '语法在线练习：比较级', '形容词比较级', -2, { open: { [chen]: 'saved' } }],
    [TestKind.online, 2, '计算能力在线测试', '乘法公式', 3],
    [TestKind.online, 1, '阅读理解在线测试', '散文阅读', 4, { isWithheld: true, isUnmarked: true }],
    [TestKind.online, 4, '测量与误差 在线测试', '长度和时间的测量', 8, { open: { [chen]: 'new' } }],
    [TestKind.self, 2, '自主测试：勾股定理', '勾股定理', 12],
    [TestKind.pen, 2, '点阵笔课堂练习：坐标系', '平面直角坐标系', 19],
  ],
  1012: [
    [TestKind.scanned, 2, '函数的单调性 周测', '函数的单调性', 3],
    [TestKind.scanned, 4, '牛顿运动定律 单元测试', '牛顿第二定律', 6],
    [TestKind.scanned, 1, '名句默写 小测', '名句默写', 11],
    [TestKind.scanned, 2, '不等式 单元测试', '一元二次不等式', 27],
    [TestKind.scanned, 4, '相互作用 单元测试', '力的合成', 38],
    [TestKind.online, 3, '短语辨析 在线练习', '短语辨析', 5],
  ],
  602: [[TestKind.scanned, 2, '圆 单元测试', '圆的面积', 13]],
};

export const classTests = (): ClassTest[] =>
  Object.entries(testsOfClass).flatMap(([classID, notes]) => {
    // A class added to `testsOfClass` also needs an entry here and in the teacher lookup below.
    // The `!` silences the compiler, and a missing entry would yield an undefined grade and a NaN
    // teacher.
    const gradeID = { 301: 8, 1012: 10, 602: 6 }[classID]!;
    return notes.map(([kind, subject, title, section, daysAgo, rest], index) => {
      // The third note of class 301 gets 30103, used for the test, its sitting and its paper.
      const id = Number(classID) * 100 + index + 1;
      // Online tests are due in the evening and given three days earlier: with `daysAgo` -2, the
      // test is due in two days and was given yesterday.
      const due = kind === TestKind.online ? at(-daysAgo, '21:00') : at(-daysAgo, '00:45');
      return {
        id,
        kind,
        subject,
        teacher: { 301: 3000, 1012: 3100, 602: 3200 }[classID]! + (classID === '602' ? 2 : subject),
        hasDeadline: kind === TestKind.online,
        sitting: {
          id,
          scene: Scene.classTest,
          classID: Number(classID),
          title,
          due,
          given: kind === TestKind.online ? due - 3 * day : at(-daysAgo),
          paper: paper(id, subject, title, practise(gradeID, subject, section, index, 8)),
          ...rest,
        },
      };
    });
  });

/** A pupil's class tests, the latest first. */
export const testsOf = (school: School, uid: number): { test: ClassTest; record: AnswerRecord }[] =>
  school.classTests
    .filter(({ sitting }) => classesOf(uid).some(({ id }) => id === sitting.classID))
    .map((test) => ({ test, record: recordOf(school, test.sitting, uid) }));

/** Returns today's scanned class tests that the pupil has not handed in yet. */
export const testsToday = (school: School, uid: number) =>
  testsOf(school, uid).filter(
    ({ test, record }) => test.kind === TestKind.scanned && test.sitting.given >= at(0) && record.state !== 'submitted',
  );

/** How much of an exam result parents may see: 0 nothing, 1 the letter grade, 2 the score, 3 both. */
type Released = 0 | 1 | 2 | 3;

export interface ExamSubject {
  /** The id of this subject of the exam, which is also the id of its sitting. */
  id: number;
  subject: SubjectID;
  sitting: Sitting;
  isOnline: boolean;
  /**
   * Set by the notes, not worked out from the sitting's times, so the two must be kept in step by
   * hand.
   */
  phase: 'before' | 'running' | 'over';
  released: Released;
}

export interface Exam {
  id: number;
  classID: number;
  title: string;
  /** The kind of exam: 1 weekly, 2 monthly, 3 unit, 4 midterm, 5 final, 6 and 7 mock, 8 joint. */
  type: number;
  grade: string;
  begin: number;
  end: number;
  state: 'prepared' | 'running' | 'over';
  /**
   * Independent of each subject's own `released`: exam 902 keeps 3 while its English has 1.
   */
  released: Released;
  subjects: ExamSubject[];
}

/**
 * Changes to the sitting belong in the third element. A `sitting` in `rest` would be overwritten,
 * because `exam` sets that field after spreading `rest`.
 */
type SubjectNotes = [paper: Paper, rest?: Partial<ExamSubject>, sitting?: Partial<Sitting>];

function exam(
  id: number,
  classID: number,
  title: string,
  type: number,
  daysAgo: number,
  notes: SubjectNotes[],
  rest: Partial<Exam> = {},
): Exam {
  const state = rest.state ?? 'over';
  const begin = at(-daysAgo, '08:00');
  // By default an exam runs from 08:00 to 17:00 the next day: 48 hours less 15 is 33 hours. The
  // grade label tells only class 1012 from the others, so an exam for a further grade must pass
  // `grade` in `rest`.
  return {
    id,
    classID,
    title,
    type,
    state,
    begin,
    end: begin + 2 * day - 15 * hour,
    released: 3,
    grade: classID === 1012 ? '高一' : '八年级',
    subjects: notes.map(([onePaper, own, sitting], index) => {
      // The second subject of exam 902 gets 9022. Sittings of exams, class tests, homework and
      // lessons share one map, where a repeated id would replace the earlier sitting.
      const subjectID = id * 10 + index + 1;
      // Subjects start three hours apart: 08:00, 11:00, 14:00. `due` is computed from this value,
      // so a note that overrides `given` must pass a matching `due` as well.
      const given = begin + index * 3 * hour;
      return {
        id: subjectID,
        subject: onePaper.subject,
        isOnline: false,
        phase: 'over',
        released: 3,
        ...own,
        sitting: {
          id: subjectID,
          scene: Scene.exam,
          classID,
          title: `${title} ${onePaper.title}`,
          paper: onePaper,
          given,
          due: given + onePaper.minutes * 60_000,
          ...sitting,
        },
      };
    }),
    ...rest,
  };
}

export function exams(): Exam[] {
  // These papers are shared objects, unlike those built by `monthly`, so changing one in place
  // would also affect schools opened later.
  const { juniorChinese, juniorMath, juniorEnglish, juniorPhysics, seniorChinese, seniorMath, seniorPhysics } =
    examPapers;
  const monthly = (id: number, subject: SubjectID, title: string, section: string, gradeID = 8) =>
    paper(id, subject, title, practise(gradeID, subject, section, 3, 10), { minutes: 60 });
  // Keep each class's exams latest first, since `openSchool` doesn't sort them. Exam 901 began
  // yesterday and would end today at 17:00, so it overrides `end` to cover tomorrow's subjects.
  return [
    // A running exam, with one subject in each possible state.
    exam(
      901,
      301,
      '八年级第二次月考',
      2,
      1,
      [
        [monthly(831, 1, '语文月考试卷', '词语运用'), { released: 0 }, { isUnmarked: true }],
        [monthly(832, 2, '数学月考试卷', '乘法公式'), { isOnline: true, released: 0 }, { open: { [chen]: 'saved' } }],
        [
          monthly(833, 3, '英语月考试卷', '不定代词'),
          { isOnline: true, phase: 'running', released: 0 },
          { due: at(1, '12:00'), open: { [chen]: 'new' } },
        ],
        [
          monthly(834, 4, '物理月考试卷', '光的折射'),
          { phase: 'before', released: 0 },
          { given: at(1, '14:00'), due: at(1, '17:00'), open: { [chen]: 'new' } },
        ],
      ],
      { state: 'running', end: at(1, '18:00'), released: 0 },
    ),
    exam(902, 301, '八年级上学期期中考试', 4, 20, [
      [juniorChinese],
      [juniorMath],
      [juniorEnglish, { released: 1 }],
      [juniorPhysics, { released: 2 }],
    ]),
    exam(903, 301, '八年级第一次月考', 2, 48, [
      [monthly(841, 1, '语文月考试卷', '字音字形')],
      [monthly(842, 2, '数学月考试卷', '勾股定理')],
      [monthly(843, 3, '英语月考试卷', '一般过去时'), {}, { open: { [chen]: 'absent' } }],
    ]),
    exam(
      904,
      301,
      '八年级开学检测',
      3,
      84,
      [[monthly(851, 2, '数学检测卷', '三角形的边')], [monthly(852, 4, '物理检测卷', '运动的快慢')]],
      { released: 1 },
    ),
    exam(
      911,
      1012,
      '高一第二次月考',
      2,
      1,
      [
        [
          monthly(861, 2, '数学月考试卷', '函数的定义域', 10),
          { phase: 'running', released: 0 },
          { due: at(1, '12:00'), open: { 62002: 'new' } },
        ],
        [
          monthly(862, 4, '物理月考试卷', '速度与加速度', 10),
          { phase: 'before', released: 0 },
          { given: at(1, '14:00'), due: at(1, '17:00'), open: { 62002: 'new' } },
        ],
      ],
      { state: 'running', end: at(1, '18:00'), released: 0 },
    ),
    exam(912, 1012, '高一上学期期中考试', 4, 24, [[seniorChinese], [seniorMath], [seniorPhysics]]),
  ];
}

/**
 * Without `state`, exams in every state are returned. The filter looks at the exam's own state,
 * not at the phases of its subjects.
 */
export const examsOf = (school: School, uid: number, state?: Exam['state']) =>
  school.exams.filter((one) => classesOf(uid).some(({ id }) => id === one.classID) && (!state || one.state === state));
