import { earlierRun, finishedRuns, resultOf, type Learner, type RunPlan, type RunResult } from './courseRuns';
import type { School } from './school';

/** The progress of a section or a unit of the review course. */
export const enum Progress {
  open,
  mastered,
  running,
}

/** Ids of the review course's three parts. `basics` and `topics` are schedule ids; `sprint` is the id of a root topic. */
export const parts = { basics: 100, topics: 200, sprint: 300 };

const seniorUnits: Record<number, Record<string, string[]>> = {
  [parts.basics]: {
    集合与常用逻辑用语: ['集合的概念与运算', '充分条件与必要条件', '全称量词与存在量词'],
    函数的概念与性质: ['函数的定义域与值域', '函数的单调性与最值', '函数的奇偶性与周期性', '函数的图象'],
    '指数函数、对数函数与幂函数': ['指数与指数函数', '对数与对数函数', '幂函数与二次函数'],
    三角函数与解三角形: [
      '任意角与弧度制',
      '同角三角函数关系与诱导公式',
      '函数 y=Asin(ωx+φ) 的图象与性质',
      '正弦定理与余弦定理',
    ],
    平面向量及其应用: ['向量的线性运算', '向量的数量积'],
    数列: ['等差数列', '等比数列', '数列求和'],
    '立体几何初步：空间点、直线、平面之间的位置关系': ['空间几何体的表面积与体积', '平行关系', '垂直关系'],
    概率与统计: ['随机抽样与用样本估计总体', '古典概型'],
  },
  [parts.topics]: {
    函数与导数综合: ['利用导数研究单调性', '恒成立与存在性问题'],
    解析几何综合: ['直线与圆锥曲线', '定点与定值问题'],
    数列与不等式综合: ['放缩法证明不等式', '数学归纳法'],
  },
};

const juniorUnits: typeof seniorUnits = {
  [parts.basics]: {
    三角形: ['多边形的内角和', '三角形的三边关系'],
    全等三角形: ['全等三角形的判定', '角平分线的性质', '线段的垂直平分线'],
    整式的乘法与因式分解: ['幂的运算', '乘法公式', '因式分解'],
    勾股定理: ['勾股定理', '勾股定理的逆定理'],
    一次函数: ['一次函数的图象', '一次函数与方程、不等式', '一次函数的应用'],
  },
  [parts.topics]: {
    几何综合: ['动点问题', '折叠问题'],
    函数综合: ['一次函数与几何图形', '方案选择问题'],
  },
};

/** Returns the number of units in a part of the senior course. */
export const unitCount = (part: number) => Object.keys(seniorUnits[part] ?? {}).length;

/** Initial progress: the number of finished units, by child and part. The next unit is in progress. */
const finished: Record<number, Record<number, number>> = {
  2001: { [parts.basics]: 1 },
  2002: { [parts.basics]: 3, [parts.topics]: 0 },
  2006: { [parts.basics]: 6 },
};

/** Returns the number of initially finished units, or undefined if the child has not taken this part's diagnosis. */
export const finishedUnits = (child: number, part: number) => finished[child]?.[part];

/** True for the first unit of each part, which may be studied without buying the course. */
export const isFree = (scheduleID: number) => scheduleID % 10 === 1;

const topics: Record<string, string[]> = {
  函数零点问题: ['零点存在定理', '分段函数的零点个数', '含参函数的零点'],
  三角函数最值问题: ['辅助角公式', '换元法求最值'],
  圆锥曲线的离心率: ['椭圆的离心率', '双曲线的离心率'],
  空间角的计算: ['线面角', '二面角'],
};

/** The steps of a section, in order. `type` is the platform's code. */
const steps = [
  { type: 1, subTitle: '考情', title: '考情概述', description: '了解本节在高考中的地位与常考题型' },
  { type: 7, subTitle: '知识', title: '知识回顾', description: '梳理本节的概念、公式与结论' },
  { type: 9, subTitle: '微课', title: '微课学习', description: '跟着老师学习重点与难点' },
  { type: 8, subTitle: '题例', title: '题例学习', description: '从典型例题中学会解题思路' },
  { type: 4, subTitle: '诊断', title: '诊断练习', description: '检验本节的掌握情况' },
  { type: 12, subTitle: '解题', title: '解题微课', description: '听老师讲解做错的题目' },
  { type: 10, subTitle: '变式', title: '变式训练', description: '换一种问法，检验是否真正掌握' },
];
const begunSteps = 5;
/** The `type` codes of the steps that have exercises to answer. */
const exerciseSteps = [10, 8, 4];
const diagnosisStep = 4;

interface SectionPlan {
  tagID: number;
  title: string;
  /** Returns a child's initial progress in the section. */
  before: (child: number) => Progress;
}

interface UnitPlan {
  scheduleID: number;
  title: string;
  part: number;
  isJunior: boolean;
  before: (child: number) => Progress;
  sections: SectionPlan[];
}

/** Creates a unit's sections. In a unit in progress, the first section is mastered and the second is in progress. */
const sectionsIn = (id: number, titles: string[], before: UnitPlan['before']): SectionPlan[] =>
  titles.map((title, place) => ({
    tagID: id * 10 + place + 1,
    title,
    before: (child) =>
      before(child) === Progress.running
        ? ([Progress.mastered, Progress.running][place] ?? Progress.open)
        : before(child),
  }));

const unitsFrom = (course: typeof seniorUnits, isJunior: boolean): UnitPlan[] =>
  Object.entries(course).flatMap(([part, list]) =>
    Object.entries(list).map(([title, sections], index) => {
      const scheduleID = (isJunior ? 10_000 : 0) + Number(part) * 10 + index + 1;
      const before = (child: number) => {
        const done = finishedUnits(child, Number(part)) ?? -1;
        return index < done ? Progress.mastered : index === done ? Progress.running : Progress.open;
      };
      return {
        scheduleID,
        title,
        part: Number(part),
        isJunior,
        before,
        sections: sectionsIn(scheduleID, sections, before),
      };
    }),
  );
const allUnits = [...unitsFrom(seniorUnits, false), ...unitsFrom(juniorUnits, true)];

const juniorSchool = 2;
const isJuniorPupil = ({ school, asker }: Learner) =>
  school.children.find(({ uid }) => uid === asker)?.schoolTypeID === juniorSchool;

const allTopics = Object.entries(topics).map(([name, chapters], index) => {
  const id = parts.sprint * 10 + index + 1;
  const before = (child: number) =>
    finished[child] && index < 2 ? [Progress.mastered, Progress.running][index]! : Progress.open;
  return { id, name, chapters: sectionsIn(id, chapters, before) };
});

export const unitWith = (scheduleID: number) => allUnits.find((unit) => unit.scheduleID === scheduleID);
const sectionPlans = [
  ...allUnits.flatMap(({ sections }) => sections),
  ...allTopics.flatMap(({ chapters }) => chapters),
];

/**
 * Returns the result of the pupil's latest finished run of a practice. If there is none and `skill`
 * (0 to 1) is given, generates a past run with that share of right answers.
 */
function lastResult(learner: Learner, practice: RunPlan, skill?: number): RunResult | undefined {
  const run =
    finishedRuns(learner, practice.purpose)
      .filter(({ isEarlier }) => !isEarlier)
      .at(-1) ?? (skill === undefined ? undefined : earlierRun(learner, practice, skill));
  return run && resultOf(run);
}

const enum Test {
  assessment = 1,
  synthesis = 5,
}

export const testOf = ({ scheduleID, title }: Pick<UnitPlan, 'scheduleID' | 'title'>, type: number): RunPlan => ({
  purpose: `task-${scheduleID}-${type}`,
  section: title,
  length: 8,
  turn: type === Test.assessment ? 0 : 1,
});

export const stepPractice = ({ tagID, title }: Pick<SectionPlan, 'tagID' | 'title'>, type: number): RunPlan => ({
  purpose: `step-${tagID}-${type}`,
  section: title,
  length: 3,
  turn: exerciseSteps.indexOf(type),
});

/** The set of viewed steps. A step without exercises is done once it has been viewed. */
const seenSteps = (school: School) => school.feature('reviewCourse', () => new Set<string>());
export const seeStep = ({ school, asker }: Learner, tagID: number, type: number) =>
  seenSteps(school).add(`${asker}-${tagID}-${type}`);

/** True for sections of the sprint part. Their knowledge review step is shown as images instead of text. */
const isPictured = ({ tagID }: SectionPlan) => Math.floor(tagID / 100) === parts.sprint;

function stepsOf(learner: Learner, section: SectionPlan) {
  const before = section.before(learner.asker);
  const own = steps.map((step) => (isPictured(section) && step.type === 7 ? { ...step, type: 2 } : step));
  return own.map((step, index) => {
    const wasDone = before === Progress.mastered || (before === Progress.running && index < begunSteps);
    const isPractice = exerciseSteps.includes(step.type);
    const result = isPractice
      ? lastResult(
          learner,
          stepPractice(section, step.type),
          wasDone ? (before === Progress.mastered ? 0.9 : 0.6) : undefined,
        )
      : undefined;
    const isSeen = seenSteps(learner.school).has(`${learner.asker}-${section.tagID}-${step.type}`);
    return { ...step, isDone: isPractice ? result !== undefined : wasDone || isSeen, result };
  });
}

/** Returns a section with the pupil's current progress. */
function sectionFor(learner: Learner, plan: SectionPlan) {
  const all = stepsOf(learner, plan);
  const practices = all.filter(({ type }) => exerciseSteps.includes(type));
  const progress = practices.every(({ isDone }) => isDone)
    ? Progress.mastered
    : all.some(({ isDone }) => isDone)
      ? Progress.running
      : Progress.open;
  return {
    tagID: plan.tagID,
    title: plan.title,
    progress,
    steps: all,
    diagnosis: all.find(({ type }) => type === diagnosisStep)?.result,
  };
}
export type ReviewSection = ReturnType<typeof sectionFor>;

export function sectionWith(learner: Learner, tagID: number) {
  const plan = sectionPlans.find((section) => section.tagID === tagID);
  return plan && sectionFor(learner, plan);
}

function unitFor(learner: Learner, plan: UnitPlan) {
  const before = plan.before(learner.asker);
  const assessment = lastResult(learner, testOf(plan, Test.assessment), before === Progress.open ? undefined : 0.55);
  const synthesis = lastResult(
    learner,
    testOf(plan, Test.synthesis),
    before === Progress.mastered ? (plan.scheduleID % 10 === 2 ? 0.6 : 0.85) : undefined,
  );
  const progress = synthesis ? Progress.mastered : assessment ? Progress.running : Progress.open;
  const sections = plan.sections.map((section) => sectionFor(learner, section));
  return {
    scheduleID: plan.scheduleID,
    title: plan.title,
    progress,
    sections,
    assessment,
    synthesis,
    isReached: (synthesis?.scoreRate ?? 0) >= 80,
  };
}
export type ReviewUnit = ReturnType<typeof unitFor>;

export const unitsOf = (learner: Learner, part: number) =>
  allUnits
    .filter((unit) => unit.part === part && unit.isJunior === isJuniorPupil(learner))
    .map((unit) => unitFor(learner, unit));

/** Returns the sections of the basics and topics parts in which the pupil has done every practice. */
export const finishedSections = (learner: Learner) =>
  [parts.basics, parts.topics]
    .flatMap((part) => unitsOf(learner, part))
    .flatMap(({ sections }) => sections)
    .filter(({ progress }) => progress === Progress.mastered);

/** How many units the child has finished, and how many there are. */
export function courseTotals(learner: Learner) {
  const all = [parts.basics, parts.topics].flatMap((part) => unitsOf(learner, part));
  return { done: all.filter(({ progress }) => progress === Progress.mastered).length, total: all.length };
}

export function unitOf(learner: Learner, scheduleID: number) {
  const plan = unitWith(scheduleID);
  return plan && unitFor(learner, plan);
}

export const topicsOf = (learner: Learner) =>
  allTopics.map(({ id, name, chapters }) => {
    const own = chapters.map((chapter) => sectionFor(learner, chapter));
    const all = (wanted: Progress) => own.every(({ progress }) => progress === wanted);
    return {
      id,
      name,
      chapters: own,
      progress: all(Progress.mastered) ? Progress.mastered : all(Progress.open) ? Progress.open : Progress.running,
    };
  });

/** Creates a weak point with the plan of its practice run. */
const weak = (kind: string, id: number, title: string, section: string) => ({
  id,
  title,
  practice: { purpose: `${kind}-${id}`, section, length: 2 },
});

const aspects = ['概念辨析', '典型题型', '与其他知识的综合应用'];
const pointsIn = ({ tagID, title }: Pick<SectionPlan, 'tagID' | 'title'>) =>
  aspects.map((name, index) => weak('point', tagID * 10 + index + 1, `${title}：${name}`, title));
const weaknessesIn = ({ scheduleID, sections }: Pick<UnitPlan, 'scheduleID'> & { sections: { title: string }[] }) =>
  sections.map(({ title }, index) => weak('weakness', scheduleID * 10 + index + 1, `${title}综合`, title));

export const weakPointWith = (id: number) => sectionPlans.flatMap(pointsIn).find((point) => point.id === id);
export const weaknessWith = (id: number) => allUnits.flatMap(weaknessesIn).find((weakness) => weakness.id === id);

/**
 * Adds the latest practice result to each weak point. If a point has no result but
 * an entry in `skills` (0 to 1), a past result is generated.
 */
const withResults = (learner: Learner, points: ReturnType<typeof weak>[], skills: (number | undefined)[]) =>
  points.map((point, index) => ({ ...point, result: lastResult(learner, point.practice, skills[index]) }));

export function weakPointsOf(learner: Learner, section: ReviewSection) {
  const before = sectionPlans.find(({ tagID }) => tagID === section.tagID)!.before(learner.asker);
  return withResults(
    learner,
    pointsIn(section),
    before === Progress.mastered ? [1, 1, 1] : before === Progress.running ? [1, 0.5] : [],
  );
}

export const weaknessesOf = (learner: Learner, unit: ReviewUnit) => withResults(learner, weaknessesIn(unit), [1, 0.5]);
