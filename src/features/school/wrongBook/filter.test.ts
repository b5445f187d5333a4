/*
 * Checks how a filter becomes request parameters, with a fixed clock.
 */
import { expect, test } from 'vitest';
import { filterParams } from './filter';

const now = new Date(2026, 2, 15, 20, 30);
/**
 * The start of 16 March, the day after `now`, so the evening of the 15th still counts.
 */
const midnight = new Date(2026, 2, 16).getTime();

test.each([
  ['nothing chosen', { days: 0, scenes: [] }, {}],
  [
    'a period of seven days ends at midnight tonight',
    { days: 7, scenes: [] },
    { begin: midnight - 604_800_000, end: midnight },
  ],
  ['sources are sent in a fixed order, with a trailing comma', { days: 0, scenes: [5, 1] }, { sceneID: '1,5,' }],
])('%s', (_name, filter, params) => {
  expect(filterParams(filter, now)).toEqual(params);
});
