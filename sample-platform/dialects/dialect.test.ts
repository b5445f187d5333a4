/*
 * Tests the dialect helpers on small made-up replies, then checks the route names in the real
 * dialects against the loaded routes.
 */
import { expect, it } from 'vitest';
import { loadRoutes } from '../routes';
import { apps } from '.';
import { alike, differenceOf, inWordsOf } from './dialect';

it("removes and renames fields for an app without changing the school's own records", () => {
  const answer = {
    ssk: 's',
    data: { list: [{ id: 1, score: 5 }, { id: 2 }], days: { mon: { rate: 3 } }, parts: [[{ eid: 7 }]] },
  };
  // A deep copy, because a plain reference would change along with `answer` and hide a mutation.
  const kept = structuredClone(answer);
  // `none.at.all` matches nothing and is ignored. For `parts.eid`, the nested arrays are descended
  // and an `exercise` object is created to hold the 7.
  expect(
    inWordsOf(
      {
        lacks: ['^ssk', 'list.score', 'days.*.rate', 'none.at.all'],
        calls: { 'list.id': 'number', 'parts.eid': 'exercise.id' },
      },
      answer,
    ),
  ).toEqual({ data: { list: [{ number: 1 }, { number: 2 }], days: { mon: {} }, parts: [[{ exercise: { id: 7 } }]] } });
  // `tells` runs before `calls`: the empty list first reduces `data` to {}, then `ssk` moves into
  // it.
  expect(inWordsOf({ calls: { '^ssk': 'data.ssk' }, tells: [] }, answer)).toEqual({ data: { ssk: 's' } });
  // `parts` ends at an array, so everything below it is kept. `ssk` stays because `tells` filters
  // only `data`.
  expect(inWordsOf({ tells: ['list.id', 'days.*.rate', 'parts'] }, answer)).toEqual({
    ssk: 's',
    data: { list: [{ id: 1 }, { id: 2 }], days: { mon: { rate: 3 } }, parts: [[{ eid: 7 }]] },
  });
  expect(answer).toEqual(kept);
});

it('applies the "*" entry to every route that doesn\'t override it', () => {
  const dialect = { '*': { by: 'GET' }, ...alike({ by: 'POST' }, 'a/b/c', 'a/b/d') } as const;
  expect(['a/b/d', 'x/y/z'].map((route) => differenceOf(dialect, route).by)).toEqual(['POST', 'GET']);
});

// A misspelled route name would otherwise go unnoticed, since its entry would simply never apply.
it('the dialects name only routes that exist', async () => {
  const routes = await loadRoutes();
  expect(
    Object.values(apps)
      .flatMap(({ dialect }) => Object.keys(dialect))
      .filter((name) => name !== '*' && !(name in routes)),
  ).toEqual([]);
});
