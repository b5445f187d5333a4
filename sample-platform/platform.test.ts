import { createHash } from 'node:crypto';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { startPlatform } from './platform';
import type { Reply } from './types';

let platform: Awaited<ReturnType<typeof startPlatform>>;
beforeAll(async () => {
  platform = await startPlatform({ pages: () => (_request, _response, next) => next() });
  // Pages ask their own origin only.
  (window as unknown as { happyDOM: { setURL: (url: string) => void } }).happyDOM.setURL(platform.origin);
});
afterAll(() => platform.close());

const ask = async (place: string, route: string, params: Record<string, string> = {}) =>
  (await fetch(`${platform.origin}/${place}/index.php?${new URLSearchParams({ r: route, ...params })}`)).json() as Promise<Reply & { data: any }>;

async function signIn(place: string, word: string, name: string) {
  const { ssk = '' } = await ask(place, `${word}/user/login`);
  return ask(place, `${word}/user/signin`, { ssk, name, pwd: createHash('md5').update('Marevo2026').digest('hex') });
}

it('knows a pupil by one session in every app, and answers for the same classroom', async () => {
  const { ssk = '', data } = await signIn('course', 'selvo', 'chenyuhang');
  expect(data).toMatchObject({ utype: 1, name: '陈宇航' });
  const wrongs = 'teachingV3/stuhomework/term';
  const [own, ...others] = await Promise.all([
    ask('classroom-east', wrongs, { ssk: data.bvssk }),
    ask('course', wrongs, { ssk }), ask('study', wrongs, { ssk }), ask('teaching', wrongs, { ssk: data.bvssk }),
  ]);
  expect(own).toMatchObject({ status: 0 });
  for (const other of others) expect(other.data).toEqual(own!.data);
});

it('signs teachers and parents in where they have accounts, and refuses a session out of place', async () => {
  const teacher = await signIn('teaching', 'tsapi', 'lizhiqiang');
  expect(teacher.data).toMatchObject({ utype: 2, subjectID: 2, school: '青禾实验学校' });
  const parent = await signIn('academy', 'parents', '13800138000');
  const pupil = parent.data.children[0].ssk;
  const statusOf = async (...call: Parameters<typeof ask>) => (await ask(...call)).status;
  expect(await statusOf('academy', 'parents/user/signinBySsk', { ssk: pupil })).toBe(401);
  expect(await statusOf('classroom-east', 'teachingV3/stuhomework/term', { ssk: pupil })).toBe(401);
  expect(await statusOf('classroom-west', 'teachingV3/stuhomework/term', { ssk: parent.data.bvssk })).toBe(401);
  expect(await statusOf('academy', 'teachingV3/stuhomework/term', { ssk: pupil })).toBe(404);
});
