import { beforeEach, expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../tests/fakeNavigation';
import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import { RequestFailure } from './requests';
import { sendOnce, type Trace } from './sendOnce';
import { lokiService } from './storage';

const day = 86_400_000;
const lookThere = vi.fn();
const trace: Trace = { name: 'withdrawal' };
const payment = (isListed: boolean): Trace => ({ name: 'order', id: 7, isListed: async (id) => isListed && id === 7 });

const failing = (kind: RequestFailure['kind']) => () => Promise.reject(new RequestFailure(kind));

beforeEach(() => {
  fakeNavigation();
  lokiService.loadUserDB(1);
});

/** As after the page was loaded anew. */
function reopen() {
  lokiService.closeUserDB();
  lokiService.loadUserDB(1);
  usePrompt().dialogs.splice(0);
}

async function next(own: Trace, answer?: string, outcome = true) {
  reopen();
  const send = vi.fn(async () => outcome);
  const sent = sendOnce(send, '请先查看', lookThere, own).catch(({ kind }) => kind);
  await vi.waitFor(() => expect(send.mock.calls.length + usePrompt().dialogs.length).toBe(1));
  const [question] = usePrompt().dialogs;
  if (question && answer) question.tap(question.buttons.find(({ text }) => text === answer)!);
  return { isAsked: Boolean(question), isSent: answer ? await sent : undefined };
}

it.each([
  ['succeeded', async () => true, trace, 0, false],
  ['was cancelled', async () => false, trace, 0, false],
  ['was refused', failing('reply'), trace, 0, false],
  ['ended without a word', failing('unknown'), trace, 0, true],
  ['lost its answer', failing('transport'), trace, 0, true],
  ['was under way when the page went', () => new Promise<never>(() => {}), trace, 0, true],
  ['was under way two days ago', () => new Promise<never>(() => {}), trace, 2 * day, false],
  ['was paid, and is not listed yet', async () => true, payment(false), 0, true],
  ['was paid and is listed', async () => true, payment(true), 0, false],
])('after one that %s the next one asks or not', async (_what, send, own, later, isAsked) => {
  void sendOnce<boolean>(send, '请先查看', lookThere, own).catch(() => {});
  await vi.waitFor(() => expect(lokiService.getUserKey('sentLately')).toBeDefined());
  await new Promise((resolve) => { setTimeout(resolve); });
  vi.setSystemTime(Date.now() + later);
  expect((await next(own)).isAsked).toBe(isAsked);
  vi.useRealTimers();
});

it('goes on only when told to, and an earlier unknown outcome outlasts a later cancelled try', async () => {
  await sendOnce(failing('unknown'), '请先查看', lookThere, trace).catch(() => {});
  lookThere.mockClear();
  expect([await next(trace, '知道了'), lookThere.mock.calls.length]).toEqual([{ isAsked: true, isSent: 'silent' }, 1]);
  expect(await next(trace, '仍要继续', false)).toEqual({ isAsked: true, isSent: false });
  expect(await next(trace, '仍要继续')).toEqual({ isAsked: true, isSent: true });
  expect(await next(trace)).toMatchObject({ isAsked: false });
});

it('sends nothing for somebody who has left while the last one was looked for', async () => {
  await sendOnce(async () => true, '请先查看', lookThere, payment(true));
  const send = vi.fn();
  const sending = sendOnce(send, '请先查看', lookThere, { ...payment(true), isListed: async () => {
    Object.assign(useNavigation(), { current: {} });
    return true;
  } });
  await expect(sending).rejects.toMatchObject({ kind: 'silent' });
  expect(send).not.toHaveBeenCalled();
});
