/*
 * Checks route loading against the real feature folder, and joining against small made-up
 * features.
 */
import { expect, it } from 'vitest';
import { joinRoutes, loadRoutes } from './routes';
import type { Route } from './types';

it('discovers the feature files, and rejects two routes with the same name', async () => {
  expect(await loadRoutes()).toHaveProperty(['parents/user/signin']);
  const route: Route = { for: 'nobody', answer: () => ({}) };
  // `e|a/b` expands to `e/b` and `a/b`, and the latter collides with the first file's route.
  expect(() =>
    joinRoutes([
      { file: 'homework.ts', routes: { 'a/b': route } },
      { file: 'tests.ts', routes: { 'c/d': route, 'e|a/b': route } },
    ]),
  ).toThrow('Both homework.ts and tests.ts answer the route a/b');
});
