/*
 * Tests how one-to-one chats and the recent chats work together, with a mocked socket and scripted
 * replies from the platform. Before each test the user with id 1 signs in, so messages with
 * `sendID` 1 are the user's own.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { noteReceived, peerChat, sendToPerson } from './peerChat';
import { readChat, recentChats } from './recentChats';
import { useMessageCentre } from './useMessageCentre';

const send = vi.fn();
const listeners: Record<string, (event: unknown) => void> = {};
const listen = (name: string, take: (event: unknown) => void) => {
  // Keeps the listener, so that a test can trigger a push event by calling it.
  listeners[name] = take;
  return () => {};
};
// Vitest moves this call above the imports. `send` and `listen` are therefore read only when
// `useMySocket` is called, by which time they exist.
vi.mock('@/core/push/mySocket', () => ({ useMySocket: () => ({ send, listen }) }));

const teacher = { uid: 7, name: '李老师' };

// `void` drops the return value, because Vitest would run a returned function as a cleanup.
beforeEach(() => void useUser().loginEnd({ ssk: 'own', data: { uid: 1, name: '陈宇航' } }));

it('lists recent chats with what the platform has stored, latest first, and counts the new messages as unread', async () => {
  const chats: Record<string, object[]> = {
    7: [
      {
        id: 1,
        sendID: 7,
        username: '李老师',
        sendPortraits: `data:,${'长'.repeat(500)}`,
        date: 10,
        type: 4,
        value: '长'.repeat(300),
      },
    ],
    8: [{ id: 2, sendID: 8, username: '王老师', date: 15, type: 7, value: 'a.mp3' }],
    9: [{ id: 3, sendID: 1, username: '陈宇航', date: 16, type: 4, value: '您好' }],
  };
  platform.answer('dsapi/message/view', ({ params }) => ({ data: { list: chats[Number(params.uid)] } }));
  // Only 8 and the first 7 add entries. Chat 9 holds just an own message, the second 7 brings
  // nothing newer than date 10, "07" gets the messages of 7 but doesn't match their `sendID`, and
  // 10 has none.
  for (const uid of [8, 7, 9, 7, '07', 10]) await noteReceived(uid);
  const listed = () => recentChats().map(({ uid, name, text, unread }) => [uid, name, text, unread]);
  // The chat noted last comes first, so 7 precedes 8 although its message is older. The text of
  // 300 characters is cut to 100.
  expect(listed()).toEqual([
    [7, '李老师', '长'.repeat(100), 1],
    [8, '王老师', '[语音]', 1],
  ]);
  // The portrait has 506 characters, more than the 500 that are stored.
  expect(recentChats()[0]!.portrait).toBeUndefined();

  chats[7]!.push({ id: 4, sendID: 7, username: '李老师', date: 20, value: '在吗' }, { id: 5, sendID: 1, date: 21 });
  await noteReceived(7);
  // Only the message of date 20 is newer than the entry's date 10 and from the peer, so unread
  // goes from 1 to 2.
  expect(listed()[0]).toEqual([7, '李老师', '在吗', 2]);

  readChat('7');
  chats[7]!.push({ id: 6, sendID: 7, username: '李老师', date: 22, value: '好的' });
  // Loading the open chat notes date 22 as read. `noteReceived` then finds nothing newer, and
  // unread stays 0.
  await peerChat(teacher).load([]);
  await noteReceived(7);
  expect(listed()[0]).toEqual([7, '李老师', '好的', 0]);

  platform.answer('dsapi/message/send', { data: { id: 7, date: 40 } });
  await sendToPerson({ kind: 'text', value: '在', date: 39, to: teacher }, '在');
  // The date is the server's 40, not the draft's 39.
  expect(recentChats()[0]).toMatchObject({ uid: 7, text: '在', unread: 0, date: 40 });
  expect(send).toHaveBeenCalledWith('message', expect.objectContaining({ Type: 'Banvo_APP', peerID: 7, from: 'msg' }));
});

it('lists a message in the recent chats even if the first request after its push event fails', async () => {
  // Fakes only the timeouts, so the test can skip the wait before the retry.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // The listener exists only once `useMessageCentre` has run in a screen's setup.
  const { close } = openScreen({ setup: () => (useMessageCentre(), () => undefined) });
  listeners.Banvo_APP!({ from: 'msg', msg: { sendID: 7 } });
  await vi.advanceTimersByTimeAsync(2000);
  platform.answer('dsapi/message/view', { data: { list: [{ id: 1, sendID: 7, date: 10, value: '在吗' }] } });
  await vi.advanceTimersByTimeAsync(2000);
  expect(recentChats().map(({ text }) => text)).toEqual(['在吗']);
  close();
  vi.useRealTimers();
});

it('sorts messages by time, and requests the older ones next', async () => {
  platform.answer('dsapi/message/view', {
    data: {
      list: [
        { id: 2, sendID: 7, date: 6, value: '二' },
        { id: 1, sendID: 1, date: 5, value: '一' },
      ],
    },
  });
  const { messages } = await peerChat(teacher).load([]);
  expect(messages.map(({ value, isOwn }) => [value, isOwn])).toEqual([
    ['一', true],
    ['二', false],
  ]);
  await peerChat(teacher).load(messages);
  // Two messages are held, so the next page starts at 2.
  expect(platform.calls.at(-1)!.params).toMatchObject({ uid: '7', start: '2', len: '10' });
});

it('does not add a chat to the recent chats of a user who has signed in meanwhile', async () => {
  // Switches the account while the message is being sent. The author's id 1 then differs from the
  // current 2, and `sendToPerson` skips the entry.
  platform.answer('dsapi/message/send', () => {
    useUser().loginEnd({ ssk: 'other', data: { uid: 2 } });
    return { data: { id: 4, date: 40 } };
  });
  await sendToPerson({ kind: 'text', value: '在', date: 39, to: teacher }, '在');
  expect(recentChats()).toEqual([]);
});
