import { PlanPart } from '@/features/academy/reviewCourse/overview';

/** A pace setting, and the parts of the plan that it applies to. */
export interface Block {
  title: string;
  /** Label of the pace setting. */
  pace: string;
  unit: string;
  note: string;
  /** True if the pace is items per day, false if it is days per item. */
  isPerDay: boolean;
  /** The paces to choose from. Defaults to 1 up to the number of lessons. */
  options?: number[];
  parts: { part: PlanPart; name: string; title?: string }[];
}

const upTo = (last: number) => [0.5, ...Array.from({ length: last }, (_, index) => index + 1)];

const ofCourse: Block[] = [
  {
    title: '基础巩固微课',
    pace: '计划每天学习微课节数',
    unit: '节',
    isPerDay: true,
    note: '1节微课的学习时间约15分钟，请合理设定计划',
    parts: [{ part: PlanPart.lectures, name: '巩固微课' }],
  },
  {
    title: '总复习课程',
    pace: '计划平均专题用时',
    unit: '天',
    isPerDay: false,
    options: upTo(10),
    note: '每专题包含多个小节，每小节的学习时间约为1小时，请合理设定计划',
    parts: [
      { part: PlanPart.weakUnits, name: '推荐薄弱专题', title: '推荐薄弱专题计划' },
      { part: PlanPart.allUnits, name: '全部专题', title: '全部专题计划' },
    ],
  },
];

const ofSprint: Block[] = [
  {
    title: '高考名师教学课程',
    pace: '计划每天完成课时',
    unit: '个',
    isPerDay: true,
    options: upTo(5),
    note: '1个课时学习时间约为1小时，请合理设定计划',
    parts: [{ part: PlanPart.live, name: '名师课程' }],
  },
  {
    title: '必考点与题型展示',
    pace: '计划每个专题用时',
    unit: '天',
    isPerDay: false,
    options: upTo(5),
    note: '1个专题时间约为1小时，请合理设定计划',
    parts: [{ part: PlanPart.topics, name: '必考点题型' }],
  },
];

/**
 * Returns the pace settings to show. Until the pupil has taken the diagnostic test, the weak
 * units are unknown, so the only setting is the pace for all units.
 */
export function blocksOf(isSprint: boolean, hasDiagnosis: boolean): Block[] {
  if (isSprint) return ofSprint;
  if (hasDiagnosis) return ofCourse;
  const units = ofCourse[1]!;
  return [{ ...units, parts: units.parts.filter(({ part }) => part === PlanPart.allUnits) }];
}
