import { expect, it } from 'vitest';
import { daysOf, replan } from './replan';

const planned = (total: number, finishTotal: number) => ({
  value: 1,
  total,
  finishTotal,
  start: 0,
  end: 0,
  timeTask: 0,
  timeoutStatus: false,
});

it.each([
  ['two lessons a day, counting a partly used last day', 2, true, 3],
  ['half a lesson a day', 0.5, true, 10],
  ['three days per unit', 3, false, 15],
  ['half a day per unit, rounded up', 0.5, false, 3],
])('plans %s', (_, value, isPerDay, days) => {
  expect(daysOf(replan(planned(8, 3), value, isPerDay, 1_000))).toBe(days);
});

it('keeps the dates of a finished part', () => {
  const finished = { ...planned(4, 4), end: 5 };
  expect(replan(finished, 3, false)).toEqual({ ...finished, value: 3 });
});
