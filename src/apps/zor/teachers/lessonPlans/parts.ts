import { PhaseType, ResourceType, titles } from '@/features/school/lessonReview/phases';
import type { PlanItem, PlannedResource } from './api';

/**
 * A section of the lesson plan on screen. It holds one plan item, except for the two types that ask
 * questions (interaction, exploration): all items of such a type share one section.
 */
export interface PlanPart {
  type: number;
  title: string;
  items: { resources: PlannedResource[]; boards: PlanItem['board'] }[];
}

const asksQuestions = (type: number) => type === PhaseType.interaction || type === PhaseType.exploration;
const isOnBoard = (type: number) => type === PhaseType.introduction || type === PhaseType.summary;

/**
 * Splits a plan into sections, in teaching order. All interaction items form one section,
 * placed where the first of them is. The same goes for exploration items.
 */
export function partsOf(items: PlanItem[]): PlanPart[] {
  const parts: PlanPart[] = [];
  let waiting: PlanPart[] = [];
  const placeWaiting = () => {
    parts.push(...waiting.sort((one, other) => one.type - other.type));
    waiting = [];
  };
  for (const { type, resource, board } of items) {
    const content = { resources: isOnBoard(type) ? (board[0]?.resource ?? []) : resource, boards: board };
    const samePart = asksQuestions(type) && [...parts, ...waiting].find((part) => part.type === type);
    if (samePart) {
      samePart.items.push(content);
      continue;
    }
    if (!asksQuestions(type)) placeWaiting();
    (asksQuestions(type) ? waiting : parts).push({ type, title: titles[type] ?? '', items: [content] });
  }
  placeWaiting();
  return parts;
}

export const textsIn = (resources: PlannedResource[]) => resources.filter(({ type }) => type === ResourceType.text);
export const questionsIn = (resources: PlannedResource[]) =>
  resources.filter(({ type }) => type === ResourceType.exercise);
export const othersIn = (resources: PlannedResource[]) =>
  resources.filter(({ type }) => type !== ResourceType.text && type !== ResourceType.exercise);
