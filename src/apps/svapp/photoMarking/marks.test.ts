import { expect, it } from 'vitest';
import { lookOf } from './marks';

it.each([
  ['a right choice', { type: 1, status: 1 }, 'right', 'right'],
  ['an unanswered choice question', { type: 1, status: 3 }, 'unanswered', 'wrong'],
  ['a written answer without a score', { status: 0 }, 'unscored', 'wrong'],
  ['a written answer that the pupil gave points to', { status: 0, self: true, score: 3 }, 'scored', 'scored'],
  ['a written answer that the teacher scored 0', { status: 0, self: true, score: 3, tscore: 0 }, 'wrong', 'wrong'],
])('picks the mark, before and after saving, for %s', (_name, exercise, before, saved) => {
  const marked = {
    eid: 1,
    aqid: 1,
    reviewContentID: undefined,
    type: 3,
    self: false,
    score: 0,
    tscore: undefined,
    ...exercise,
  };
  expect([lookOf(marked, false), lookOf(marked, true)]).toEqual([before, saved]);
});
