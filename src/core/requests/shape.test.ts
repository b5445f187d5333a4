import { describe, expect, it } from 'vitest';
import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeNumber,
  maybeText,
  number,
  mapOf,
  sameId,
  shape,
  text,
  type Clean,
  type Wire,
} from './shape';

const homework = shape({
  id,
  title: text,
  total: number,
  score: maybeNumber,
  remark: maybeText,
  isDone: flag,
  teacher: maybe(shape({ name: text })),
  tags: listOf(text),
  byDay: mapOf(number),
});

const empty: Clean<typeof homework> = {
  id: '',
  title: '',
  total: 0,
  score: undefined,
  remark: undefined,
  isDone: false,
  teacher: undefined,
  tags: [],
  byDay: {},
};

describe('a reply', () => {
  it.each<[string, Wire<typeof homework> | null | undefined, Partial<Clean<typeof homework>>]>([
    ['that is missing', undefined, {}],
    ['that is null', null, {}],
    ['of nulls', { title: null, total: null, score: null, teacher: null, tags: null, byDay: null }, {}],
    ['with [] for records', { teacher: [], byDay: [] }, {}],
    [
      'with numbers as strings',
      { id: 7, total: '3', score: '0', isDone: '1' },
      { id: 7, total: 3, score: 0, isDone: true },
    ],
    ['with invalid numbers', { total: 'many', score: '' }, {}],
    [
      'with lists and records',
      { teacher: { name: 'Li' }, tags: ['a', null], byDay: { 1: '5' } },
      { teacher: { name: 'Li' }, tags: ['a', ''], byDay: { 1: 5 } },
    ],
  ])('%s is read as a clean record', (_what, data, clean) => {
    expect(dataOf(homework, { data })).toEqual({ ...empty, ...clean });
  });

  it('keeps an empty list apart from a missing one', () => {
    expect([[], null].map(maybe(listOf(text)))).toEqual([[], undefined]);
  });

  it('leaves out undeclared fields', () => {
    expect(dataOf(shape({ id }), { data: { id: '5', secret: 1 } })).toEqual({ id: '5' });
  });

  it('has ids that compare equal across numbers and strings', () => {
    expect([sameId(5, '5'), sameId(undefined, undefined), sameId('', 0)]).toEqual([true, false, false]);
  });
});
