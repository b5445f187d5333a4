import { expect, it } from 'vitest';
import type { PlanItem } from './api';
import { partsOf } from './parts';

const item = (type: number) => ({ type, resource: [], board: [] }) as unknown as PlanItem;

it.each([
  ['when other items lie between them', [2, 5, 3, 5, 7], ['导入 1', '互动 2', '讲授 1', '探究 1']],
  ['at the end of a plan, sorted by type', [3, 7, 5], ['讲授 1', '互动 1', '探究 1']],
  ['alone', [5], ['互动 1']],
])('groups question items of one type %s', (_where, types, wanted) => {
  expect(partsOf(types.map(item)).map(({ title, items }) => `${title} ${items.length}`)).toEqual(wanted);
});
