import { beforeEach, expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../tests/fakeNavigation';
import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import { RequestFailure, type ID } from './requests';
import { sendWithRepeatWarning, type Trace } from './sendWithRepeatWarning';
import { lokiService } from './storage';

const day = 86_400_000;
const lookThere = vi.fn();
const isCancelled = (isSent: boolean) => !isSent;
const trace = { name: 'withdrawal', isCancelled };
const payment = (isListed: boolean) => ({
  name: 'order',
  id: 7,
  isCancelled,
  isListed: async (id: ID) => isListed && id === 7,
});

const failing = (kind: RequestFailure['kind']) => () => Promise.reject(new RequestFailure(kind));

beforeEach(() => {
  fakeNavigation();
  lokiService.loadUserDB(1);
});

/** Simulates a page reload. */
function reopen() {
  lokiService.closeUserDB();
  lokiService.loadUserDB(1);
  usePrompt().dialogs.splice(0);
}

async function next(own: Trace, answer?: string, outcome = true) {
  reopen();
  const send = vi.fn(async () => outcome);
  const sent = sendWithRepeatWarning(send, '请先查看', lookThere, own).catch(({ kind }) => kind);
  await vi.waitFor(() => expect(send.mock.calls.length + usePrompt().dialogs.length).toBe(1));
  const [question] = usePrompt().dialogs;
  if (question && answer) question.tap(question.buttons.find(({ text }) => text === answer)!);
  return { isAsked: Boolean(question), isSent: answer ? await sent : undefined };
}

it.each([
  ['succeeded', async () => true, trace, 0, false],
  ['was cancelled', async () => false, trace, 0, false],
  ['was refused', failing('reply'), trace, 0, false],
  ['ended with an unknown outcome', failing('unknown'), trace, 0, true],
  ['lost its reply', failing('transport'), trace, 0, true],
  ['was in flight when the page was closed', () => new Promise<never>(() => {}), trace, 0, true],
  ['was in flight two days ago', () => new Promise<never>(() => {}), trace, 2 * day, false],
  ['was paid, and is not listed yet', async () => true, payment(false), 0, true],
  ['was cancelled in the payment app', async () => false, payment(false), 0, false],
  ['was paid and is listed', async () => true, payment(true), 0, false],
])('asks before the next send only if needed, after one that %s', async (_what, send, own, later, isAsked) => {
  void sendWithRepeatWarning<boolean>(send, '请先查看', lookThere, own).catch(() => {});
  await vi.waitFor(() => expect(lokiService.getKey('sentLately 1')).toBeDefined());
  await new Promise((resolve) => {
    setTimeout(resolve);
  });
  vi.setSystemTime(Date.now() + later);
  expect((await next(own)).isAsked).toBe(isAsked);
  vi.useRealTimers();
});

it.each([
  [
    'whose outcome was unknown but which is now listed',
    failing('unknown'),
    async () => true,
    '上次已经付款',
    '平台已经收到',
  ],
  [
    'whose outcome is unknown and which is not listed',
    failing('unknown'),
    async () => false,
    '上次的结果未知',
    '请先查看',
  ],
  [
    "whose outcome is unknown, if the list can't be loaded",
    failing('unknown'),
    failing('transport'),
    '上次的结果未知',
    '请先查看',
  ],
  ['that succeeded and is not listed', async () => true, async () => false, '刚刚已经付款', '平台还没有收到'],
  [
    "that succeeded, if the list can't be loaded",
    async () => true,
    failing('transport'),
    '刚刚已经付款',
    '暂时无法确认',
  ],
])('shows the right dialog about an earlier payment %s', async (_what, send, isListed, title, body) => {
  await sendWithRepeatWarning<boolean>(send, '请先查看', lookThere, payment(false)).catch(() => {});
  await next({ name: 'order', id: 8, isListed: async (id) => (await isListed()) && id === 7 });
  expect(usePrompt().dialogs).toMatchObject([{ title, body: expect.stringContaining(body) }]);
});

it("continues only on confirmation, and a cancelled try doesn't clear an earlier unknown outcome", async () => {
  await sendWithRepeatWarning(failing('unknown'), '请先查看', lookThere, trace).catch(() => {});
  const unknown = { ...window.localStorage };
  lookThere.mockClear();
  expect([await next(trace, '知道了'), lookThere.mock.calls.length]).toEqual([{ isAsked: true, isSent: 'silent' }, 1]);
  expect(await next(trace, '仍要继续', false)).toEqual({ isAsked: true, isSent: false });
  expect(await next(trace, '仍要继续')).toEqual({ isAsked: true, isSent: true });
  expect(await next(trace)).toMatchObject({ isAsked: false });
  // Another browser tab stores an unknown outcome, too.
  Object.assign(window.localStorage, unknown);
  expect(await next(trace)).toMatchObject({ isAsked: true });
});

it.each([
  ['earlier', [0, 1]],
  ['earlier', [1, 0]],
  ['later', [0, 1]],
  ['later', [1, 0]],
])(
  'asks again if two browser tabs sent at once and the %s send lost its reply, whichever ends first: %s',
  async (lost, order) => {
    vi.useFakeTimers({ toFake: ['Date'] });
    const ends: (() => void)[] = [];
    const sendInTab = (isLost: boolean) =>
      sendWithRepeatWarning(
        () =>
          new Promise<boolean>((resolve, reject) => {
            ends.push(() => (isLost ? reject(new RequestFailure('unknown')) : resolve(true)));
          }),
        '请先查看',
        lookThere,
        trace,
      ).catch(() => {});
    const first = sendInTab(lost === 'earlier');
    await vi.waitFor(() => expect(ends).toHaveLength(1));
    vi.setSystemTime(Date.now() + 1);
    const second = sendInTab(lost === 'later');
    await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
    const [question] = usePrompt().dialogs;
    question!.tap(question!.buttons[0]!);
    await vi.waitFor(() => expect(ends).toHaveLength(2));
    vi.setSystemTime(Date.now() + 1);
    for (const index of order) {
      ends[index]!();
      await [first, second][index];
    }
    expect(await next(trace)).toMatchObject({ isAsked: true });
    vi.useRealTimers();
  },
);

it('sends nothing if the user left the screen while the previous send was being checked', async () => {
  await sendWithRepeatWarning(async () => true, '请先查看', lookThere, payment(true));
  const send = vi.fn();
  const sending = sendWithRepeatWarning(send, '请先查看', lookThere, {
    ...payment(true),
    isListed: async () => {
      Object.assign(useNavigation(), { current: {} });
      return true;
    },
  });
  await expect(sending).rejects.toMatchObject({ kind: 'silent' });
  expect(send).not.toHaveBeenCalled();
});
