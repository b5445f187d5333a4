import { beforeEach, expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../tests/fakeNavigation';
import { usePrompt } from './prompt';
import { RequestFailure } from './requests';
import { sendOnceCheckingList, type UnconfirmedSend } from './sendOnceCheckingList';

const lost = new RequestFailure('transport', { msg: '网络连接失败' });
const tooLong = new RequestFailure('reply', { msg: '内容太长，请删减后重试' });
const refused = new RequestFailure('reply', { status: 1, msg: '内容不合适' });

let list: { id: number; text: string }[];
/** Scripted outcomes of the next posts, in order; undefined means success. `looks` holds the same for list requests. */
let posts: ('lost on the way' | 'answer lost' | 'answer to a long URL lost' | 'refused' | undefined)[];
let looks: (RequestFailure | undefined)[];
let attempt: UnconfirmedSend;

beforeEach(() => {
  list = [{ id: 1, text: 'exam' }];
  [posts, looks, attempt] = [[], [], {}];
});

async function send(text: string) {
  const end = posts.shift();
  if (end === 'refused') throw refused;
  if (end !== 'lost on the way') list.unshift({ id: list.length + 1, text });
  if (end) throw end === 'answer to a long URL lost' ? tooLong : lost;
}

async function latest(sent: string) {
  const failure = looks.shift();
  if (failure) throw failure;
  return list.map(({ id, text }) => ({ id, isAlike: () => text === sent }));
}

const say = (text: string) =>
  sendOnceCheckingList(attempt, text, { send: () => send(text), latest, question: (sent) => `${sent}: again?` });
const sent = () => list.map(({ text }) => text).reverse();

const answering = (answer: boolean) => vi.spyOn(usePrompt(), 'confirm').mockResolvedValue(answer);

it.each([
  ['on the first try', [], [], 'resolves'],
  ['when the reply is lost', ['answer lost'], [], 'resolves'],
  ['when the reply to a very long URL is lost', ['answer to a long URL lost'], [], 'resolves'],
  ['after a rejection', ['refused'], [], 'rejects'],
  ['after a try that never arrived', ['lost on the way'], [], 'rejects'],
  ['after a try that never arrived and a failed check of the list', ['lost on the way'], [undefined, lost], 'rejects'],
  ['after the list could not be read', [], [lost], 'rejects'],
] as const)('sends once without a dialog %s, while other users add entries', async (_when, ends, failures, end) => {
  const asked = answering(false);
  [posts, looks] = [[...ends], [...failures]];
  const first = say('exam');
  await (end === 'resolves'
    ? expect(first).resolves.toBeUndefined()
    : expect(first).rejects.toBeInstanceOf(RequestFailure));
  list.unshift({ id: 90, text: "a colleague's" });
  if (end === 'rejects') await say('exam on Friday');
  expect(sent()).toEqual([
    'exam',
    ...(end === 'resolves' ? ['exam', "a colleague's"] : ["a colleague's", 'exam on Friday']),
  ]);
  expect(asked).not.toHaveBeenCalled();
});

it('asks before sending changed content if the earlier try arrived unnoticed', async () => {
  [posts, looks] = [['answer lost'], [undefined, lost]];
  await expect(say('trip')).rejects.toBe(lost);
  // Simulate restoring the attempt from a draft after a page reload.
  attempt = JSON.parse(JSON.stringify(attempt));

  const asked = answering(false);
  await expect(say('trip on Friday')).rejects.toMatchObject({ kind: 'silent' });
  expect([asked.mock.calls, sent()]).toEqual([[[{ body: 'trip: again?', ok: '仍要继续' }]], ['exam', 'trip']]);

  asked.mockResolvedValue(true);
  posts = ['refused'];
  await expect(say('trip on Friday')).rejects.toBe(refused);
  await say('trip on Friday');
  expect([asked.mock.calls.length, sent()]).toEqual([2, ['exam', 'trip', 'trip on Friday']]);
});

it("doesn't resend unchanged content that has already arrived", async () => {
  [posts, looks] = [['answer lost'], [undefined, lost]];
  await expect(say('trip')).rejects.toBe(lost);
  await say('trip');
  expect([sent(), attempt.content]).toEqual([['exam', 'trip'], undefined]);
});

it('warns of a possible duplicate after a lost reply if the user may not read the list', async () => {
  fakeNavigation();
  [posts, looks] = [['answer lost'], [refused]];
  await expect(say('trip')).rejects.toMatchObject({ kind: 'silent' });
  expect(usePrompt().dialogs.map(({ body }) => body)).toEqual([expect.stringContaining('可能已经提交')]);
});
