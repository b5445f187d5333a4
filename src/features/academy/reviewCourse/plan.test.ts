import { expect, it } from 'vitest';
import { planProgress, targetOf } from './plan';

it.each([
  ['topics alone', { weikeTotal: 0, weikePass: 0, topics: 3, scheduleFin: 3 }, 100],
  ['both kinds', { weikeTotal: 10, weikePass: 5, topics: 5, scheduleFin: 2 }, 44],
  ['lectures alone', { weikeTotal: 3, weikePass: 1, topics: 0, scheduleFin: 0 }, 33.3],
  ['nothing recommended', { weikeTotal: 0, weikePass: 0, topics: 0, scheduleFin: 0 }, 0],
])('counts the progress of %s', (_, figures, progress) => expect(planProgress(figures)).toBe(progress));

it.each([
  [0, 'L1 → L2'],
  [79.9, 'L4 → L5'],
  [80, 'L5 → 继续保持'],
  [100, 'L5 → L5'],
  [-1, ''],
])('names the target level for a score rate of %s %%', (rate, target) => expect(targetOf(rate)).toBe(target));
