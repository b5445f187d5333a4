import { beforeEach, expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { peerChat, sendToPerson } from './peerChat';
import { noteReceived, readChat, recentChats } from './recentChats';

const send = vi.fn();
vi.mock('@/core/push/mySocket', () => ({ useMySocket: () => ({ send }) }));

const teacher = { uid: 7, name: '李老师' };

beforeEach(() => void useUser().loginEnd({ ssk: 'own', data: { uid: 1, name: '陈宇航' } }));

it('lists recent chats, latest first, with unread counts', async () => {
  const said = { sendID: 7, name: '李老师', date: 10, type: 4, value: '在吗' };
  noteReceived(said);
  noteReceived({ ...said, type: 7, value: 'a.mp3', date: 20 });
  noteReceived({ ...said, sendID: 8, name: '王老师', date: 30 });
  noteReceived({});
  expect(recentChats().map(({ uid, text, unread }) => [uid, text, unread])).toEqual([
    [8, '在吗', 1],
    [7, '[语音]', 2],
  ]);

  readChat('7');
  platform.answer('dsapi/message/send', { data: { id: 4, date: 40 } });
  await sendToPerson({ kind: 'text', value: '在', date: 39, to: teacher }, '在');
  expect(recentChats()[0]).toMatchObject({ uid: 7, text: '在', unread: 0, date: 40 });
  expect(send).toHaveBeenCalledWith('message', expect.objectContaining({ Type: 'Banvo_APP', peerID: 7, from: 'msg' }));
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
  expect(platform.calls.at(-1)!.params).toMatchObject({ uid: '7', start: '2', len: '10' });
});

it('does not add a chat to the recent chats of a user who has signed in meanwhile', async () => {
  platform.answer('dsapi/message/send', () => {
    useUser().loginEnd({ ssk: 'other', data: { uid: 2 } });
    return { data: { id: 4, date: 40 } };
  });
  await sendToPerson({ kind: 'text', value: '在', date: 39, to: teacher }, '在');
  expect(recentChats()).toEqual([]);
});
