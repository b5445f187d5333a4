import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../tests/fakeNavigation';
import { admit } from './admit';
import { pressBack } from './navigation';
import type { OpenScreen } from './navigation';
import { usePrompt } from './prompt';
import { RequestFailure } from './requests';
import { wait } from './wait';

const screen = (id: number) => ({ current: { id } as OpenScreen });

it.each([
  { who: 'has paid', isKnown: true, asked: 0, admitted: true },
  { who: 'has paid since it was loaded', reply: true, admitted: true },
  { who: 'has not paid', reply: false, refused: 1 },
  { who: 'is offline', failure: new RequestFailure('transport', { msg: '没有网络' }), tips: ['没有网络'] },
  { who: 'presses back while waiting', reply: false, meanwhile: pressBack },
  { who: 'has paid, but opens another screen while waiting', reply: true, meanwhile: () => fakeNavigation(screen(2)) },
  {
    who: 'has not paid, and opens another screen while waiting',
    reply: false,
    meanwhile: () => fakeNavigation(screen(2)),
  },
])('admits only who has paid, and refuses only who has not: somebody who $who', async (given) => {
  const { isKnown = false, reply, failure, meanwhile, asked = 1, admitted = false, refused = 0, tips = [] } = given;
  fakeNavigation(screen(1));
  let isPaid = isKnown;
  const refresh = vi.fn(async () => {
    await wait(0);
    if (failure) throw failure;
    isPaid = reply!;
  });
  const refuse = vi.fn();
  const admission = admit(() => isPaid, refresh, refuse);
  meanwhile?.();
  expect(await admission).toBe(admitted);
  await wait(5);
  expect([refresh.mock.calls.length, refuse.mock.calls.length]).toEqual([asked, refused]);
  expect(usePrompt().tips.map(({ text }) => text)).toEqual(tips);
});
