import { expect, it } from 'vitest';
import { periodStart } from './periods';

it.each([
  ['a Sunday', new Date(2026, 2, 1, 9), new Date(2026, 1, 23)],
  ['a Monday', new Date(2026, 2, 2, 9), new Date(2026, 2, 2)],
])('the week of %s begins on Monday', (_day, now, start) => expect(periodStart(2, now)).toBe(start.getTime()));
