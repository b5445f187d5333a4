import { ResourceKind } from '@/kits/resources/resourceKind';
import { resourceTypeOf } from '@/kits/resources/resourceTypes';
import { onlineLesson, type HomeworkDetail, type HomeworkItem } from './detail';

/** Kind of a homework item; decides which card is shown and what a tap does. */
export type ItemKind = 'resource' | 'paper' | 'task' | 'text';

const enum Own {
  text = 0,
  task = 9997,
}

/** Resource kinds that a homework can contain, besides papers and tasks. */
const resources: number[] = [
  ResourceKind.lecture,
  ResourceKind.video,
  ResourceKind.outsideLesson,
  ResourceKind.audio,
  ResourceKind.pictures,
  ResourceKind.guide,
  ResourceKind.slides,
  ResourceKind.worksheet,
];

/** Returns the item's kind; undefined for kinds that this version of the app does not support. */
export function kindOf({ resourceType, examID }: HomeworkItem): ItemKind | undefined {
  if (resourceType === ResourceKind.paper || Number(examID)) return 'paper';
  if (resourceType === Own.task) return 'task';
  if (resourceType === Own.text) return 'text';
  return resources.includes(resourceType) ? 'resource' : undefined;
}

export const resourceOf = ({ resourceType }: HomeworkItem) =>
  resources.includes(resourceType) ? resourceTypeOf({ type: resourceType }) : undefined;

/**
 * True if the item's paper was handed in. If the item has a lesson, too, `status` is also set once that
 * was watched, so the paper needs an answer record as well.
 */
export const isPaperDone = (item: HomeworkItem) => item.status && (!resourceOf(item) || Number(item.aeid) > 0);

export interface ItemGroup {
  title: string;
  /** The teacher's instructions, as HTML; empty unless the homework is an online lesson. */
  description: string;
  items: HomeworkItem[];
}

/** Names of the parts of an online lesson, by the item's `type`. */
const lessonParts: Record<number, string> = {
  2: '课程任务',
  3: '预习',
  4: '名师讲授',
  5: '练习',
  6: '课件',
  7: '任课老师讲解',
  8: '课后参考',
  9: '导入',
  10: '讲评',
  11: '讲授',
  12: '堂练',
  13: '互动',
  14: '小结',
  15: '探究',
  16: '作业',
};

/** Swaps the sort order of types 6 and 7, so that the teacher's explanation comes before the slides. */
const places: Record<number, number> = { 6: 7, 7: 6 };

/**
 * Groups the items for display. An online lesson gets one group per lesson part. Other homework
 * gets one group for papers and resources, followed by one for offline tasks.
 */
export function itemGroups({ type, items, descriptionPreview, description }: HomeworkDetail): ItemGroup[] {
  const isLesson = type === onlineLesson;
  const known = items
    .filter((item) => kindOf(item) && (isLesson || kindOf(item) !== 'text'))
    .map((item) => (kindOf(item) === 'paper' ? { ...item, status: isPaperDone(item) } : item));
  const partOf = (item: HomeworkItem) =>
    isLesson ? (places[item.type] ?? item.type) : Number(kindOf(item) === 'task');
  const parts = [...new Set(known.map(partOf))].sort((one, other) => one - other);
  return parts.map((part) => ({
    title: isLesson ? (lessonParts[places[part] ?? part] ?? '') : '',
    description: isLesson ? descriptionPreview || description : '',
    items: known.filter((item) => partOf(item) === part),
  }));
}

/** True if the teacher has not published the paper's answers yet. */
export const isWithheld = ({ openAnswerType, classOpenAnswerStatus }: HomeworkItem) =>
  openAnswerType && !classOpenAnswerStatus;

const grades: Record<number, [letter: string, word: string]> = {
  100: ['A+', '优+'],
  90: ['A', '优'],
  80: ['B', '良'],
  70: ['C', '中'],
  60: ['D', '差'],
};

/** Returns the teacher's grade for a task, as a letter or a word; undefined until it is graded. */
export const gradeOf = ({ score, scoreType }: HomeworkItem) =>
  score === undefined ? undefined : grades[score]?.[scoreType === 1 ? 1 : 0];

export const isAppraised = ({ score, answerComment }: HomeworkItem) => score !== undefined || answerComment !== '';
