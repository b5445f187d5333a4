import { chance } from './time';

/** What a section or a unit of the review course has come to. */
export const enum Progress { open, mastered, running }

export interface ReviewSection {
  tagID: number;
  title: string;
  progress: Progress;
}

export interface ReviewUnit {
  scheduleID: number;
  title: string;
  progress: Progress;
  sections: ReviewSection[];
}

/** The parts of the course: the first two by their schedules, the sprint by its root topic. */
export const parts = { basics: 100, topics: 200, sprint: 300 };

const units: Record<number, Record<string, string[]>> = {
  [parts.basics]: {
    集合与常用逻辑用语: ['集合的概念与运算', '充分条件与必要条件', '全称量词与存在量词'],
    函数的概念与性质: ['函数的定义域与值域', '函数的单调性与最值', '函数的奇偶性与周期性', '函数的图象'],
    '指数函数、对数函数与幂函数': ['指数与指数函数', '对数与对数函数', '幂函数与二次函数'],
    三角函数与解三角形: ['任意角与弧度制', '同角三角函数关系与诱导公式', '函数 y=Asin(ωx+φ) 的图象与性质', '正弦定理与余弦定理'],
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

/** How many units of a part each child has finished; the one after these has been begun. */
const finished: Record<number, Record<number, number>> = {
  2001: { [parts.basics]: 1 },
  2002: { [parts.basics]: 3, [parts.topics]: 0 },
  2006: { [parts.basics]: 6, [parts.topics]: 1 },
};

/** Undefined for a child who has not taken the diagnosis of this part. */
export const finishedUnits = (child: number, part: number) => finished[child]?.[part];

export const unitsOf = (child: number, part: number): ReviewUnit[] => Object.entries(units[part] ?? {}).map(([title, sections], index) => {
  const done = finishedUnits(child, part) ?? -1;
  const progress = index < done ? Progress.mastered : index === done ? Progress.running : Progress.open;
  const scheduleID = part * 10 + index + 1;
  return {
    scheduleID, title, progress,
    sections: sections.map((name, place) => ({
      tagID: scheduleID * 10 + place + 1, title: name,
      progress: progress === Progress.running ? [Progress.mastered, Progress.running][place] ?? Progress.open : progress,
    })),
  };
});

export const unitOf = (child: number, scheduleID: number) => unitsOf(child, Math.floor(scheduleID / 10)).find((unit) => unit.scheduleID === scheduleID);

export interface Topic {
  id: number;
  name: string;
  progress: Progress;
  chapters: ReviewSection[];
}

const topics: Record<string, string[]> = {
  函数零点问题: ['零点存在定理', '分段函数的零点个数', '含参函数的零点'],
  三角函数最值问题: ['辅助角公式', '换元法求最值'],
  圆锥曲线的离心率: ['椭圆的离心率', '双曲线的离心率'],
  空间角的计算: ['线面角', '二面角'],
};

export const topicsOf = (child: number): Topic[] => Object.entries(topics).map(([name, chapters], index) => {
  const progress = finished[child] && index < 2 ? [Progress.mastered, Progress.running][index]! : Progress.open;
  const id = parts.sprint * 10 + index + 1;
  return {
    id, name, progress,
    chapters: chapters.map((title, place) => ({
      tagID: id * 10 + place + 1, title,
      progress: progress === Progress.running ? [Progress.mastered, Progress.running][place] ?? Progress.open : progress,
    })),
  };
});

export const sectionWith = (child: number, tagID: number): ReviewSection | undefined =>
  [...[parts.basics, parts.topics].flatMap((part) => unitsOf(child, part)).flatMap(({ sections }) => sections), ...topicsOf(child).flatMap(({ chapters }) => chapters)]
    .find((section) => section.tagID === tagID);

/** Kinds of steps with their names; the odd numbers are the platform's. */
export const steps = [
  { type: 1, subTitle: '考情', title: '考情概述', description: '了解本节在高考中的地位与常考题型' },
  { type: 7, subTitle: '知识', title: '知识回顾', description: '梳理本节的概念、公式与结论' },
  { type: 9, subTitle: '微课', title: '微课学习', description: '跟着老师学习重点与难点' },
  { type: 8, subTitle: '题例', title: '题例学习', description: '从典型例题中学会解题思路' },
  { type: 4, subTitle: '诊断', title: '诊断练习', description: '检验本节的掌握情况' },
  { type: 12, subTitle: '解题', title: '解题微课', description: '听老师讲解做错的题目' },
  { type: 10, subTitle: '变式', title: '变式训练', description: '换一种问法，检验是否真正掌握' },
];
const begunSteps = 5;

export const isStepDone = ({ progress }: ReviewSection, index: number) =>
  progress === Progress.mastered || (progress === Progress.running && index < begunSteps);

/** The answers of a practice, by the platform's numbers: 1 right, 3 wrong, 4 half right. */
export function practised(child: number, seed: number, skill: number, length: number, hasHalf = true) {
  const situation = Array.from({ length }, (_, index) => {
    const luck = chance(child, seed, index + 1);
    return { right: luck < skill ? 1 : hasHalf && luck > 0.93 ? 4 : 3 };
  });
  const count = (mark: number) => situation.filter(({ right }) => right === mark).length;
  const [right, halfRight, wrong] = [count(1), count(4), count(3)];
  const scoreRate = Math.round(((right + halfRight / 2) / length) * 1000) / 10;
  const rank = Math.min(5, Math.max(1, Math.floor(scoreRate / 20) + 1));
  return { situation, right, halfRight, wrong, scoreRate, rank, beatUserRate: Math.round(scoreRate * 0.9) };
}

export const assessmentOf = (child: number, scheduleID: number) => practised(child, scheduleID, 0.55, 14, false);
export const synthesisOf = (child: number, scheduleID: number) => practised(child, scheduleID + 5, 0.82, 16);
export const practiceOf = (child: number, { tagID, progress }: ReviewSection, type: number) =>
  practised(child, tagID * 20 + type, progress === Progress.mastered ? 0.92 : 0.6, 10);
