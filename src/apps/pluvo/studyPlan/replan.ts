import type { PlannedParts } from '@/features/academy/reviewCourse/overview';

type PlannedPart = NonNullable<PlannedParts[string]>;

const day = 86_400_000;

export const isFinished = ({ total, finishTotal }: PlannedPart) => finishTotal >= total;

/** Recalculates the dates of one part of the study plan for a new pace (`value`), starting now. A finished part keeps its dates. */
export function replan(part: PlannedPart, value: number, isPerDay: boolean, now = Date.now()): PlannedPart {
  if (isFinished(part)) return { ...part, value };
  const left = part.total - part.finishTotal;
  const days = isPerDay ? Math.ceil(left / value) : left * value;
  return { ...part, value, start: now, end: now + days * day };
}

/** Returns the planned duration of one part of the study plan, in days. */
export const daysOf = ({ start = 0, end = 0 }: PlannedPart) => Math.round((end - start) / day);
