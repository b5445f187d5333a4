import { sameId, type ID } from '@/core/requests';
import { hasParts, labelOf } from '@/features/school/grading/api';
import type { MarkingItem, OwnItems } from './api';

export const numberOf = ({ exerNo, exerciseNo, subNo, exerciseType }: MarkingItem) =>
  labelOf({ exerNo: exerNo || exerciseNo, number: 0, subNo, exerciseType });

/** Returns the number of answers that are scored or set aside. */
export const dealtWith = ({ correctNum, blurNum }: MarkingItem) => correctNum + blurNum;

export const isDone = (item: MarkingItem) => dealtWith(item) >= item.submitNum;

/**
 * Returns the items that are marked together with `item`, including itself. If `item` is in a group,
 * they are that group. Otherwise they are all ungrouped items of the same exercise.
 */
export function groupOf({ items, group }: OwnItems, item: MarkingItem) {
  const groups = group.map(({ exerciseItems }) => exerciseItems.map(({ exerciseItemID }) => String(exerciseItemID)));
  const groupWith = ({ exerciseItemID }: MarkingItem) => groups.find((ids) => ids.includes(String(exerciseItemID)));
  const own = groupWith(item);
  return items.filter((one) =>
    own ? groupWith(one) === own : !groupWith(one) && sameId(one.exerciseID, item.exerciseID),
  );
}

/** Returns the next unfinished item after `current`, wrapping round to the first. */
export function nextItem(items: MarkingItem[], current?: ID) {
  const place = items.findIndex(({ exerciseItemID }) => sameId(exerciseItemID, current));
  const open = items.filter((item, index) => index !== place && !isDone(item));
  return open.find((item) => items.indexOf(item) > place) ?? open[0];
}

const exerciseNoOf = ({ exerNo, exerciseNo }: MarkingItem) => exerNo || exerciseNo;

function follows(before: MarkingItem, item: MarkingItem) {
  const step = Number(exerciseNoOf(item)) - Number(exerciseNoOf(before));
  return step === 0 ? Number(item.subNo) === Number(before.subNo) + 1 : step === 1 && !hasParts(item);
}

/** Returns a heading such as "题组评分：第3~5题、第7-1~7-2题". */
export function headingOf(items: MarkingItem[]) {
  if (items.length === 1) return `第${numberOf(items[0]!)}题`;
  const ranges: string[][] = [];
  for (const [index, item] of items.entries()) {
    const before = items[index - 1];
    // Number an exercise's later items by part, such as "5-2", even if its type has no part numbers.
    const isNextPart = before && item.subNo && exerciseNoOf(before) === exerciseNoOf(item);
    const label = isNextPart ? `${exerciseNoOf(item)}-${item.subNo}` : numberOf(item);
    if (before && follows(before, item)) ranges.at(-1)!.push(label);
    else ranges.push([label]);
  }
  return `题组评分：${ranges.map((range) => `第${[...new Set([range[0], range.at(-1)])].join('~')}题`).join('、')}`;
}
