import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { effectScope, nextTick } from 'vue';
import { usePrompt } from '../prompt';
import { createQueue } from '../queue';
import { RequestFailure } from '../requests/types';
import { currentAccountID, deviceStore, lokiService } from '../storage';
import { turns } from '../../../tests/turns';
import { registerSender, useOutbox } from './index';

const upload = vi.fn<(picture: string) => Promise<string>>();
const post = vi.fn<(text: string) => Promise<string>>();
const noNetwork = new RequestFailure('transport', { msg: '网络连接失败' });

registerSender('chat', async ({ text, picture }: { text: string; picture?: string }, step) => {
  const address = picture && (await step('upload', () => upload(picture)));
  return step('post', () => post(address ?? text), { once: true });
});

const sent = vi.fn();

/** Subscribes to the chat's outbox channel, as the chat screen does. */
const chat = () =>
  useOutbox().follow<{ text: string }, string>('chat-66', ({ payload }, result) => sent(payload.text, result));
const say = (text: string, picture?: string) => useOutbox().add('chat', 'chat-66', { text, picture });

function restart() {
  useOutbox().$dispose();
  setActivePinia(createPinia());
  return chat();
}

function goOnline(isOnline: boolean) {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline);
  window.dispatchEvent(new Event('online'));
}

/** Fakes the locks that all tabs of a browser share: of each name, only one is held at a time. */
function fakeLocks() {
  const queues = new Map<string, ReturnType<typeof createQueue>>();
  const request = (name: string, action: () => Promise<unknown>) => {
    if (!queues.has(name)) queues.set(name, createQueue());
    return queues.get(name)!.add(action);
  };
  vi.spyOn(navigator, 'locks', 'get').mockReturnValue({ request } as unknown as LockManager);
}

beforeEach(() => {
  fakeLocks();
  for (const mock of [upload, post, sent]) mock.mockReset();
  upload.mockImplementation(async (picture) => `https://files.test/${picture}`);
  post.mockImplementation(async (text) => `stored ${text}`);
  lokiService.loadUserDB(7);
  goOnline(true);
});

afterEach(async () => {
  useOutbox().$dispose();
  const kept = deviceStore('outbox').of('7');
  for (const [key] of await kept.entries()) await kept.remove(key);
});

it('waits for the network, then sends in order and once', async () => {
  goOnline(false);
  const waiting = chat();
  await say('one');
  await say('two', 'two.jpg');
  expect(waiting.value.map(({ state }) => state)).toEqual(['waiting', 'waiting']);
  expect(post).not.toHaveBeenCalled();

  goOnline(true);
  void say('three');
  await vi.waitFor(() => expect(sent).toHaveBeenCalledTimes(3));
  expect(sent.mock.calls).toEqual([
    ['one', 'stored one'],
    ['two', 'stored https://files.test/two.jpg'],
    ['three', 'stored three'],
  ]);
  expect(waiting.value).toEqual([]);
  goOnline(true);
  restart();
  await say('four');
  await vi.waitFor(() => expect(sent).toHaveBeenCalledTimes(4));
  expect(post).toHaveBeenCalledTimes(4);
});

it("resumes after a restart, and doesn't repeat a step that may have arrived", async () => {
  let waiting = chat();
  upload.mockRejectedValueOnce(noNetwork);
  await say('photo', 'a.jpg');
  await vi.waitFor(() => expect(waiting.value[0]).toMatchObject({ state: 'waiting', msg: '网络连接失败' }));

  // Simulate closing the app while the message is in flight.
  post.mockReturnValue(new Promise(() => {}));
  goOnline(true);
  await vi.waitFor(() => expect(post).toHaveBeenCalledOnce());
  waiting = restart();
  await vi.waitFor(() => expect(waiting.value).toMatchObject([{ state: 'failed', msg: '网络连接失败' }]));
  expect(post).toHaveBeenCalledOnce();

  post.mockResolvedValue('stored');
  await useOutbox().retry(waiting.value[0]!.id);
  expect([upload.mock.calls.length, post.mock.calls.length, sent.mock.calls]).toEqual([2, 2, [['photo', 'stored']]]);
});

it('sends an entry from only one of two browser tabs, and both show it as failed if the reply is lost', async () => {
  goOnline(false);
  chat();
  await say('one');
  const [first, second] = [useOutbox(), useOutbox(createPinia())];
  const [here, there] = [first, second].map((page) => page.follow('chat-66'));
  await vi.waitFor(() => expect(there!.value).toMatchObject([{ state: 'waiting' }]));

  post.mockRejectedValueOnce(noNetwork);
  const { id } = here!.value[0]!;
  goOnline(true);
  await vi.waitFor(() => expect(there!.value).toMatchObject([{ state: 'failed', msg: '网络连接失败' }]));
  expect(post).toHaveBeenCalledOnce();

  await first.retry(id);
  await second.retry(id);
  expect([post.mock.calls.length, here!.value, there!.value]).toEqual([2, [], []]);
  [first, second].forEach((page) => page.$dispose());
});

it('skips a rejected entry, which stays until the user retries or discards it', async () => {
  const waiting = chat();
  const refusal = new RequestFailure('reply', { status: 1, msg: '内容不合适' });
  post.mockRejectedValueOnce(refusal);
  await say('refused');
  await say('fine');
  await vi.waitFor(() => expect(sent.mock.calls).toEqual([['fine', 'stored fine']]));
  expect(waiting.value).toMatchObject([{ state: 'failed', msg: '内容不合适', payload: { text: 'refused' } }]);

  const { id } = waiting.value[0]!;
  post.mockRejectedValueOnce(refusal);
  void useOutbox().retry(id);
  expect(waiting.value).toMatchObject([{ state: 'waiting' }]);
  await vi.waitFor(() => expect(waiting.value).toMatchObject([{ state: 'failed' }]));
  await useOutbox().discard(id);
  expect(restart().value).toEqual([]);
});

it('sends a retried entry once and in order, also if its lane starts before the retry is stored', async () => {
  const waiting = chat();
  post.mockRejectedValueOnce(new RequestFailure('reply'));
  const { id } = await say('again');
  await vi.waitFor(() => expect(waiting.value).toMatchObject([{ state: 'failed' }]));
  goOnline(false);
  await say('later');

  void useOutbox().retry(id);
  void useOutbox().retry(id);
  goOnline(true);
  await vi.waitFor(() => expect(waiting.value).toEqual([]));
  expect(post.mock.calls.flat()).toEqual(['again', 'again', 'later']);
  expect(await deviceStore('outbox').entries()).toEqual([]);
});

it('counts an entry as sent even if a listener throws, and calls the other listeners', async () => {
  const fault = new Error('A screen has a fault');
  const log = vi.spyOn(console, 'error').mockReturnValue();
  useOutbox().follow('chat-66', () => {
    throw fault;
  });
  chat();
  await say('one');
  await vi.waitFor(() => expect(sent).toHaveBeenCalledOnce());
  expect(log.mock.calls).toEqual([[fault]]);
  expect(await deviceStore('outbox').entries()).toEqual([]);
});

it("a slow file upload doesn't block text messages", async () => {
  chat();
  upload.mockReturnValue(new Promise(() => {}));
  await useOutbox().add('chat', 'chat-66', { text: '', picture: 'slow.jpg' }, { isFile: true });
  await say('meanwhile');
  await vi.waitFor(() => expect(sent.mock.calls).toEqual([['meanwhile', 'stored meanwhile']]));
});

it("keeps an account's unsent entries until it signs in again", async () => {
  goOnline(false);
  const waiting = chat();
  await say('mine');
  lokiService.loadUserDB(8);
  goOnline(true);
  expect(waiting.value).toEqual([]);
  await say("another's");
  await vi.waitFor(() => expect(sent.mock.calls).toEqual([["another's", "stored another's"]]));
  lokiService.loadUserDB(7);
  await vi.waitFor(() => expect(sent.mock.lastCall).toEqual(['mine', 'stored mine']));
});

it('skips the remaining steps of an entry that is discarded in flight', async () => {
  const waiting = chat();
  let arrive = (_address: string) => {};
  upload.mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = resolve;
    }),
  );
  await say('photo', 'a.jpg');
  await vi.waitFor(() => expect(upload).toHaveBeenCalledOnce());
  await useOutbox().discard(waiting.value[0]!.id);
  arrive('https://files.test/a.jpg');
  await say('next');
  await vi.waitFor(() => expect(sent.mock.calls).toEqual([['next', 'stored next']]));
  expect(restart().value).toEqual([]);
});

it("doesn't send an entry under another account that has signed in meanwhile", async () => {
  chat();
  let arrive = (_address: string) => {};
  upload.mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = resolve;
    }),
  );
  await say('photo', 'a.jpg');
  await vi.waitFor(() => expect(upload).toHaveBeenCalledOnce());
  lokiService.loadUserDB(8);
  arrive('https://files.test/a.jpg');
  await say("another's");
  await vi.waitFor(() => expect(sent).toHaveBeenCalled());
  expect(post.mock.calls).toEqual([["another's"]]);
  lokiService.loadUserDB(7);
  await vi.waitFor(() => expect(post.mock.lastCall).toEqual(['https://files.test/a.jpg']));
});

it("doesn't send an entry under another account, whenever that account signs in", async () => {
  const senders: string[] = [];
  post.mockImplementation(async () => {
    senders.push(currentAccountID());
    return '';
  });
  for (let moment = 0; moment < 12; moment++) {
    lokiService.loadUserDB(7);
    await say('own');
    await turns(moment);
    lokiService.loadUserDB(8);
    await turns(20);
  }
  expect(new Set(senders)).toEqual(new Set(['7']));
});

it("doesn't store an entry again that another browser tab has sent", async () => {
  const kept = deviceStore('outbox').of('7');
  post.mockImplementationOnce(async () => {
    for (const [key] of await kept.entries()) await kept.remove(key);
    throw new RequestFailure('reply');
  });
  const entries = chat();
  await say('one');
  await vi.waitFor(() => expect(entries.value).toEqual([]));
  expect(await kept.entries()).toEqual([]);
});

it('warns the user of failed entries while no screen shows them, also after a restart, until the user knows', async () => {
  const warnings = () => usePrompt().dialogs.map(({ body }) => (body as () => string)());
  const screen = effectScope();
  const waiting = screen.run(chat)!;
  post.mockRejectedValueOnce(new RequestFailure('reply')).mockReturnValueOnce(new Promise(() => {}));
  const { id } = await useOutbox().add('chat', 'chat-66', { text: 'a' }, { warning: 'refused' });
  await useOutbox().add('chat', 'chat-66', { text: 'b' }, { warning: 'interrupted' });
  await vi.waitFor(() => expect(waiting.value.map(({ state }) => state)).toEqual(['failed', 'sending']));
  expect(warnings()).toEqual([]);

  restart();
  await vi.waitFor(() => expect(warnings()).toEqual(['refused\ninterrupted']));
  const opened = effectScope();
  opened.run(chat);
  await vi.waitFor(() => expect(warnings()).toEqual([]));
  opened.stop();
  await vi.waitFor(() => expect(warnings()).toEqual(['refused\ninterrupted']));
  usePrompt().dialogs[0]!.close();
  await vi.waitFor(async () => {
    const stored = await deviceStore<{ isKnown?: boolean }>('outbox').entries();
    expect(stored.map(([, { isKnown }]) => isKnown)).toEqual([true, true]);
  });

  const found = restart();
  await vi.waitFor(() => expect(found.value).toHaveLength(2));
  await nextTick();
  expect(warnings()).toEqual([]);
  post.mockRejectedValueOnce(noNetwork);
  await useOutbox().retry(id);
  await vi.waitFor(() => expect(warnings()).toEqual(['refused']));
});
