import { expect, it } from 'vitest';
import { scaleOf, ticksOf } from './scale';

it.each([
  [[], [10, 8, 6, 4, 2, 0]],
  [
    [0, null],
    [10, 8, 6, 4, 2, 0],
  ],
  [
    [1.5, 3],
    [3, 2, 1, 0],
  ],
  [
    [4, 17],
    [20, 15, 10, 5, 0],
  ],
  [
    [-2, 17],
    [20, 15, 10, 5, 0, -5],
  ],
  [[-3], [0, -1, -2, -3]],
  [[100], [100, 80, 60, 40, 20, 0]],
])('builds a round axis that covers %j', (values, ticks) => {
  expect(ticksOf(scaleOf(values)).map((tick) => tick + 0)).toEqual(ticks);
});
