import { effectScope, watch } from 'vue';
import { expect, it, vi } from 'vitest';
import { registerSender } from '@/core/outbox';
import { RequestFailure } from '@/core/requests';
import { deviceStore, lokiService } from '@/core/storage';
import { $fileTransfer } from '@/device/fileTransfer';
import { turns } from '../../../../tests/turns';
import { createChatSender } from './createChatSender';
import type { Arrived, ChatMessage, OutgoingMessage } from './message';
import { useConversation, type Chat } from './useConversation';

const send = vi.fn<(draft: OutgoingMessage) => Promise<Arrived>>();
registerSender('testChat', send);

const at = (id: number): ChatMessage => ({ id, date: id * 1000, isOwn: false, kind: 'text', value: `m${id}` });

/** Fakes a chat with a teacher that has `total` messages, served in pages of ten. */
function teacher(name: string, total: number) {
  const stored = Array.from({ length: total }, (_, index) => at(index + 1));
  const load = vi.fn(async (held: ChatMessage[]) => {
    const end = stored.length - held.length;
    return { messages: stored.slice(Math.max(0, end - 10), end) };
  });
  let take = (_: ChatMessage) => {};
  const chat: Chat = { name, sender: 'testChat', to: 7, load, listen: (hear) => ((take = hear), () => {}) };
  return {
    stored,
    load,
    receive: (message: ChatMessage) => take(message),
    open() {
      const scope = effectScope();
      const conversation = scope.run(() => useConversation(chat))!;
      return {
        conversation,
        close: () => scope.stop(),
        texts: () => conversation.messages.map(({ value }) => value).join(' '),
      };
    },
  };
}

const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => `m${from + index}`).join(' ');
const offline = new RequestFailure('transport', { msg: '网络连接失败' });

it('opens from the cache, drops cached messages if there is a gap after them, and loads older pages', async () => {
  lokiService.loadUserDB(1);
  const { stored, load, receive, open } = teacher('gaps', 25);
  const first = open();
  await vi.waitFor(() => expect(first.texts()).toBe(numbers(16, 25)));
  receive(at(25));
  // If the spinner went later than the new messages come, the list would jump.
  const isLoading: boolean[] = [];
  const stop = watch(
    () => first.conversation.messages,
    () => isLoading.push(first.conversation.older.isLoading),
    { flush: 'post' },
  );
  await first.conversation.loadOlder();
  stop();
  expect(isLoading).toEqual([false]);
  expect(first.texts()).toBe(numbers(6, 25));
  first.close();

  load.mockRejectedValueOnce(offline);
  const again = open();
  await vi.waitFor(() => expect(again.conversation.page).toMatchObject({ isLoaded: true, dataError: true }));
  expect(again.texts()).toBe(numbers(6, 25));
  again.close();

  for (let id = 26; id <= 40; id++) stored.push(at(id));
  const later = open();
  await vi.waitFor(() => expect(later.texts()).toBe(numbers(31, 40)));
  // Anybody can push an old message again. It must not count as loaded with those before it.
  receive(at(5));
  expect(later.texts()).toBe(numbers(31, 40));
  load.mockRejectedValueOnce(offline);
  await later.conversation.loadOlder();
  expect(later.conversation.older.hasFailed).toBe(true);
  for (let page = 0; page < 5; page++) await later.conversation.loadOlder();
  expect(later.texts()).toBe(numbers(1, 40));
  expect(load).toHaveBeenCalledTimes(9);
});

it('misses no message if new ones arrive before or while it loads older ones', async () => {
  lokiService.loadUserDB(12);
  const { stored, load, receive, open } = teacher('busy', 4);
  function arrive(count: number) {
    const news = Array.from({ length: count }, (_, index) => at(stored.length + 1 + index));
    stored.push(...news);
    return news;
  }
  const first = open();
  await first.conversation.page.reload();
  first.close();

  arrive(16);
  let answer = () => {};
  load.mockReturnValueOnce(new Promise((resolve) => (answer = () => resolve({ messages: stored.slice(-10) }))));
  const { conversation, texts } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  // The cached messages don't fill the screen, so it asks for older ones before the new ones have loaded.
  const isOlderLoaded = conversation.loadOlder();
  await turns();
  answer();
  await Promise.all([isOlderLoaded, turns()]);
  await conversation.loadOlder();
  expect(texts()).toBe(numbers(1, 20));

  arrive(12).forEach(receive);
  await conversation.page.reload();
  expect(texts()).toBe(numbers(1, 32));

  arrive(40);
  await conversation.page.reload();
  expect(texts()).toBe(numbers(63, 72));
  // The platform counts older pages from its newest message, so this one has nothing older.
  arrive(10);
  await conversation.loadOlder();
  expect(conversation.older.hasEnded).toBe(false);
  for (let page = 0; page < 9; page++) await conversation.loadOlder();
  expect(texts()).toBe(numbers(1, 82));
});

it('shows a sent message at once, and does not duplicate it when the server returns it', async () => {
  lokiService.loadUserDB(2);
  const { stored, open } = teacher('said', 1);
  const { conversation, texts } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  stored[0]!.date = Date.now() + 60_000;
  await conversation.page.reload();

  send.mockRejectedValueOnce(new RequestFailure('reply', { msg: '内容不合适' }));
  send.mockImplementation(async ({ value }) => ({ value }));
  await conversation.send({ kind: 'text', value: 'refused' });
  await conversation.send({ kind: 'text', value: '好的' });
  await conversation.send({ kind: 'text', value: '好的' });
  await vi.waitFor(() =>
    expect(conversation.messages.map(({ entry }) => entry?.state)).toEqual([undefined, 'failed', undefined, undefined]),
  );
  // The sent messages come after m1, although m1 has a later date than this device's clock.
  expect(texts()).toBe('m1 refused 好的 好的');

  const now = Date.now() + 61_000;
  stored.push(...[2, 3].map((id) => ({ ...at(id), date: now + id, isOwn: true, value: '好的' })));
  await conversation.page.reload();
  expect(texts()).toBe('m1 refused 好的 好的');
});

it('shows each message once if the chat is opened again before the replies, also messages with the same text', async () => {
  lokiService.loadUserDB(8);
  const { stored, open } = teacher('opened again', 1);
  const replies: (() => void)[] = [];
  send.mockImplementation(({ value }) => new Promise((resolve) => replies.push(() => resolve({ value }))));
  async function openLoaded() {
    const chat = open();
    await chat.conversation.page.reload();
    return chat;
  }
  const say = ({ conversation }: ReturnType<typeof open>) => conversation.send({ kind: 'text', value: '好的' });
  const arrive = () => stored.push({ ...at(stored.length + 1), date: Date.now(), isOwn: true, value: '好的' });
  const isAsked = (count: number) => vi.waitFor(() => expect(replies).toHaveLength(count));

  const first = await openLoaded();
  await say(first);
  await isAsked(1);
  arrive();
  first.close();
  const second = await openLoaded();
  replies[0]!();
  await vi.waitFor(() => expect(second.texts()).toBe('m1 好的'));

  await say(second);
  await say(second);
  await isAsked(2);
  arrive();
  second.close();
  replies[1]!();
  await isAsked(3);
  const third = await openLoaded();
  arrive();
  replies[2]!();
  await vi.waitFor(() => expect(third.conversation.messages.every(({ entry }) => !entry)).toBe(true));
  await vi.waitFor(() => expect(third.texts()).toBe('m1 好的 好的 好的'));
});

it('shows a message once if its reply arrives while the reopened chat reads the copy from its cache', async () => {
  lokiService.loadUserDB(9);
  // The reply must arrive during the short time that the cache takes, so try several moments.
  for (let delay = 0; delay < 6; delay++) {
    const { stored, open } = teacher(`cached copy ${delay}`, 1);
    let reply = () => {};
    send.mockImplementation(({ value }) => new Promise((resolve) => (reply = () => resolve({ value }))));
    const first = open();
    await first.conversation.send({ kind: 'text', value: '好的' });
    await vi.waitFor(() => expect(first.conversation.messages.at(-1)!.entry?.state).toBe('sending'));
    stored.push({ ...at(2), date: Date.now(), isOwn: true, value: '好的' });
    await first.conversation.page.reload();
    first.close();
    reply();
    await turns(delay);
    const again = open();
    await vi.waitFor(() => expect(again.conversation.messages.every(({ entry }) => !entry)).toBe(true));
    await again.conversation.page.reload();
    expect(again.texts()).toBe('m1 好的');
  }
});

it('shows a sent message once if the next one failed and the chat is opened after a restart', async () => {
  lokiService.loadUserDB(10);
  const { stored, open } = teacher('next failed', 1);
  const first = open();
  await first.conversation.page.reload();
  send.mockImplementation(async ({ value }) => ({ value }));
  await first.conversation.send({ kind: 'text', value: '好的' });
  await vi.waitFor(() => expect(first.conversation.messages.at(-1)!.entry).toBeUndefined());
  const copy = { ...at(2), date: Date.now(), isOwn: true, value: '好的' };
  send.mockRejectedValue(new RequestFailure('reply', { msg: '系统维护中' }));
  await first.conversation.send({ kind: 'text', value: '谢谢' });
  await vi.waitFor(() => expect(first.conversation.messages.at(-1)!.entry?.state).toBe('failed'));
  stored.push(copy);
  first.close();
  for (let visit = 0; visit < 2; visit++) {
    const again = open();
    await again.conversation.page.reload();
    expect(again.texts()).toBe('m1 好的 谢谢');
    again.close();
  }
});

it('of two messages that failed to send, stops showing as failed only the one that the server has', async () => {
  lokiService.loadUserDB(3);
  const { stored, open } = teacher('cut off', 1);
  const { conversation } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  const states = () => conversation.messages.map(({ value, entry }) => [value, entry?.state]);

  send.mockImplementation(async () => {
    throw new RequestFailure('reply', { msg: '网络连接失败' });
  });
  await conversation.send({ kind: 'text', value: '收到' });
  await conversation.send({ kind: 'text', value: '收到' });
  await vi.waitFor(() =>
    expect(states()).toEqual([
      ['m1', undefined],
      ['收到', 'failed'],
      ['收到', 'failed'],
    ]),
  );
  stored.push({ ...at(2), date: Date.now() + 1000, isOwn: true, value: '收到' });
  await conversation.page.reload();
  await vi.waitFor(() => expect(states().filter(([, state]) => state)).toEqual([['收到', 'failed']]));
  expect(states()).toHaveLength(3);
});

it('sends a failed message again only if the server can be asked for it and lacks it', async () => {
  lokiService.loadUserDB(11);
  const { stored, load, open } = teacher('resend', 1);
  const { conversation } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  const entry = () => conversation.messages.at(-1)!.entry;
  send.mockReset().mockRejectedValue(new RequestFailure('reply', { msg: '网络连接失败' }));
  load.mockRejectedValue(offline);
  const { id } = await conversation.send({ kind: 'text', value: '收到' });
  for (const isReachable of [false, true]) {
    await vi.waitFor(() => expect(entry()?.state).toBe('failed'));
    if (isReachable) {
      stored.push({ ...at(2), date: Date.now() + 1000, isOwn: true, value: '收到' });
      load.mockImplementation(async () => ({ messages: stored }));
    }
    await conversation.resend(id);
    expect(send).toHaveBeenCalledOnce();
  }
  expect([conversation.messages.length, entry()]).toEqual([2, undefined]);
});

it('loads a message that another browser tab has sent', async () => {
  lokiService.loadUserDB(7);
  const { stored, open } = teacher('two pages', 1);
  const { conversation, texts } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const { id } = await conversation.send({ kind: 'text', value: '收到' });
  await deviceStore('outbox').remove(id);
  stored.push({ ...at(2), date: Date.now(), isOwn: true, value: '收到' });
  onLine.mockReturnValue(true);
  window.dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(conversation.messages.map(({ entry }) => entry)).toEqual([undefined, undefined]));
  expect(texts()).toBe('m1 收到');
});

it('with a fast device clock, still finds an interrupted message but does not mistake an earlier one for it', async () => {
  lokiService.loadUserDB(6);
  const { stored, open } = teacher('fast clock', 1);
  const own = (id: number, ago: number) => ({ ...at(id), date: Date.now() - ago, isOwn: true, value: '好的' });
  stored.push(own(2, 90_000));
  const { conversation } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  const states = () => conversation.messages.map(({ entry }) => entry?.state);

  send.mockRejectedValue(new RequestFailure('reply', { msg: '网络连接失败' }));
  await conversation.send({ kind: 'text', value: '好的' });
  await vi.waitFor(() => expect(states()).toEqual([undefined, undefined, 'failed']));
  stored.push(own(3, 60_000));
  await conversation.page.reload();
  await vi.waitFor(() => expect(states()).toEqual([undefined, undefined, undefined]));
});

it("an image whose reply was lost isn't sent again, but found by its URL", async () => {
  lokiService.loadUserDB(4);
  const { stored, open } = teacher('picture', 1);
  const { conversation } = open();
  await vi.waitFor(() => expect(conversation.page.isLoaded).toBe(true));
  vi.spyOn($fileTransfer, 'upload').mockResolvedValue('https://files.test/a.jpg');
  registerSender(
    'testChat',
    createChatSender(async () => async (_, value) => {
      stored.push({ ...at(2), date: Date.now(), isOwn: true, kind: 'picture', value });
      throw offline;
    }),
  );
  await conversation.send({ kind: 'picture', value: 'data:a' });
  await vi.waitFor(() =>
    expect(conversation.messages.map(({ value, entry }) => [value, entry?.state])).toEqual([
      ['m1', undefined],
      ['https://files.test/a.jpg', undefined],
    ]),
  );
  registerSender('testChat', send);
});

it('loads missed messages in a chat that had been loaded completely, and shows no duplicates with a fast device clock', async () => {
  lokiService.loadUserDB(5);
  const { stored, receive, open } = teacher('short', 3);
  const { conversation, texts } = open();
  await vi.waitFor(() => expect(conversation.older.hasEnded).toBe(true));
  // The first of two messages may arrive last.
  stored.unshift(at(0));
  receive(at(0));
  expect(texts()).toBe(numbers(0, 3));
  for (let id = 4; id <= 20; id++) stored.push(at(id));
  // Only the last of the missed messages is pushed.
  receive(at(20));
  await conversation.page.reload();
  await conversation.loadOlder();
  expect(texts()).toBe(numbers(0, 20));

  send.mockImplementation(async ({ value }) => ({ value }));
  await conversation.send({ kind: 'text', value: 'mine' });
  await vi.waitFor(() => expect(conversation.messages.at(-1)!.entry).toBeUndefined());
  stored.push({ ...at(21), isOwn: true, value: 'mine' }, at(22));
  receive(at(22));
  await conversation.page.reload();
  expect(texts()).toBe(`${numbers(0, 20)} mine m22`);

  // The server may read the newest page just before it stores a sent message.
  await conversation.send({ kind: 'text', value: 'last' });
  await vi.waitFor(() => expect(conversation.messages.at(-1)!.entry).toBeUndefined());
  for (let id = 23; id <= 32; id++) stored.push(at(id));
  await conversation.page.reload();
  expect(texts()).toContain('last');
});

it('shows a message that was written before the newest page, but stored after that page was read', async () => {
  lokiService.loadUserDB(13);
  const { stored, load, open } = teacher('written offline', 1);
  const { conversation, texts } = open();
  await conversation.page.reload();
  send.mockImplementation(async ({ value }) => ({ value }));
  await conversation.send({ kind: 'text', value: 'mine' });
  await vi.waitFor(() => expect(conversation.messages.at(-1)!.entry).toBeUndefined());
  for (let id = 2; id <= 12; id++) stored.push({ ...at(id), date: Date.now() + id * 1000 });
  load.mockResolvedValueOnce({ messages: stored.slice(-10) });
  stored.push({ ...at(13), date: Date.now() + 13_000, isOwn: true, value: 'mine' });
  await conversation.page.reload();
  await vi.waitFor(() => expect(texts()).toBe(`${numbers(3, 12)} mine`));
});
