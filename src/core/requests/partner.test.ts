import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { appConf } from '../config/appConf';
import { sessions } from '../session/sessions';
import { requestSD } from './partner';

const answer = (text: string, status = 200) =>
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(text, { status }));

/** Simulates a JSONP reply: calls the callback of each script that is added. */
const scripts = () =>
  vi.spyOn(document.head, 'append').mockImplementation((script) => {
    const name = new URL((script as HTMLScriptElement).src).searchParams.get('callback')!;
    queueMicrotask(() => (window as never as Record<string, (reply: unknown) => void>)[name]!([{ id: 2 }]));
  });

beforeEach(() => {
  Object.assign(appConf, {
    SD_HOST: 'https://partner.test/home/',
    partnerRegion: { city: '广州市' },
    partnerClass: {},
  });
});
afterEach(() => void vi.restoreAllMocks());

it.each([
  ['reply({"error":0,"text":"f(x)"});', { error: 0, text: 'f(x)' }],
  ['[{"id":1}]', [{ id: 1 }]],
  [' {"text":"(a)"} ', { text: '(a)' }],
])('parses %s without running it as a script', async (text, expected) => {
  answer(text);
  const run = scripts();
  expect(await requestSD.jsonp('get_books_list')).toEqual(expected);
  expect(run).not.toHaveBeenCalled();
});

it('sends the account name of the parent who is currently signed in', async () => {
  const asked = answer('{}');
  for (const uname of ['林晓梅', '周建国']) {
    sessions.account = { uname, children: [] } as never;
    await requestSD.jsonp('get_audio', { offset: 1 });
  }
  const users = asked.mock.calls.map(
    ([url]) => JSON.parse(new URL(String(url)).searchParams.get('userinfo')!).user1.account,
  );
  expect(users).toEqual(['林晓梅', '周建国']);
});

it('falls back to JSONP if fetch is blocked, and fails on an error or a malformed reply', async () => {
  scripts();
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'));
  expect(await requestSD.jsonp('course_category')).toEqual([{ id: 2 }]);
  for (const [text, status, msg] of [
    ['', 500, '网络连接失败'],
    ['<html>', 200, '网络连接失败'],
    ['{"status":1,"msg":"维护中"}', 200, '维护中'],
  ] as const) {
    answer(text, status);
    await expect(requestSD.jsonp('course_category')).rejects.toMatchObject({ msg });
  }
});
