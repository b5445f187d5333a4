import { beforeEach, expect, it, vi, type MockInstance } from 'vitest';
import { analytics } from '../native/system';
import { report, withoutSecrets, type FinishedCall } from './slowRequests';

const url = (route: string) => `https://x.test/index.php?r=dsapi/${route}&ssk=secret`;
let told: MockInstance<typeof analytics.exception>;

function finish(route: string, call: Partial<FinishedCall>) {
  report({ method: 'GET', url: url(route), timeout: 30_000, elapsed: 0, status: 200, ...call });
  vi.advanceTimersByTime(1);
  return told.mock.lastCall?.[1];
}

beforeEach(() => {
  vi.useFakeTimers();
  told = vi.spyOn(analytics, 'exception').mockReturnValue();
});

it.each<[string, Partial<FinishedCall>, string | undefined]>([
  ['fast', { elapsed: 9_999 }, undefined],
  ['slow', { elapsed: 12_000 }, `\ntime 10s+\n${url('slow').replace('secret', '***')}`],
  ['slowPost', { method: 'POST', elapsed: 25_000 }, '\ntime 20s+'],
  ['late', { status: -1, elapsed: 30_000, method: 'POST' }, '\ntimeout 30000'],
  ['broken', { status: 500, body: { error: 1 } }, '\nstatus:500\n{"error":1}'],
  ['missing', { status: 404 }, '\nstatus:404'],
])('%s', (route, call, text) => expect(finish(route, call)).toBe(text));

it('reports a route five times, then again only after ten quiet minutes', () => {
  for (let count = 0; count < 7; count++) finish('often', { elapsed: 12_000 });
  expect(told).toHaveBeenCalledTimes(5);
  vi.advanceTimersByTime(660_000);
  finish('often', { elapsed: 12_000 });
  expect(told).toHaveBeenCalledTimes(6);
});

it("ignores requests that don't go to a platform", () => {
  expect(finish('', { url: 'https://partner.test/list?userinfo=x&callback=', elapsed: 12_000 })).toBeUndefined();
});

it('masks secrets in URLs and bodies', () => {
  const body = { ssk: 'abc', name: 'n' };
  const hidden = { ssk: '***', name: 'n' };
  expect(withoutSecrets('?a=1&ssk=abc&pwd=x&page=2')).toBe('?a=1&ssk=***&pwd=***&page=2');
  expect(withoutSecrets(JSON.stringify(body))).toBe(JSON.stringify(hidden));
  expect(withoutSecrets(JSON.stringify({ message: JSON.stringify(body) }))).toBe(
    JSON.stringify({ message: JSON.stringify(hidden) }),
  );
});
