import { expect, it } from 'vitest';
import { gradeText, schoolTypeOf } from './grades';

it.each([
  [{ gradeName: '高一', subSubject: '文科' }, '高一文科'],
  [{ gradeName: '高一', subSubject: '高一文科' }, '高一文科'],
  [{ gradeName: '初二' }, '初二'],
  [{}, ''],
])('%j is shown as "%s"', (grade, text) => expect(gradeText(grade)).toBe(text));

it('derives the school stage from the grade', () =>
  expect([1, 6, 7, 9, 10, 12].map(schoolTypeOf)).toEqual([1, 1, 2, 2, 3, 3]));
