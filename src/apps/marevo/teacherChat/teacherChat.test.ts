import { effectScope } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { emit } from '@/core/events';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { openDialogue } from './api';
import { dialogueWith, sendToTeacher } from './dialogue';

vi.mock('@/core/push/mySocket', () => ({ useMySocket: () => ({ listen: () => () => {} }) }));

beforeEach(() => void useUser().loginEnd({ ssk: 'parent', data: { uid: 1, portrait: 'me.png' } }));

it('opens a dialogue with a contact', async () => {
  platform.answer('dsapi/chatMessage/turnOnDialogue', { data: { dialogueID: ['8'] } });
  expect(await openDialogue({ uid: 3, type: '2' })).toBe('8');
  expect(platform.calls[0]!.params).toMatchObject({ 'data[0][targetID]': '3', 'data[0][targetType]': '2' });
});

it('requests the messages before the oldest one loaded', async () => {
  platform.answer('dsapi/chatMessage/getMsgRecord', {
    data: {
      contactUser: { realName: '王老师' },
      list: [
        { _id: 'b', userID: 3, date: 20, messageType: 1, message: 'file:///old', data: { value: 'b.jpg' } },
        { _id: 'a', userID: '1', date: 10, message: '好' },
      ],
    },
  });
  const { chat, peer } = dialogueWith(8);
  const { messages } = await chat.load([]);
  expect([peer.value, messages]).toMatchObject([
    '王老师',
    [
      { kind: 'picture', value: 'b.jpg', isOwn: false },
      { kind: 'text', value: '好', isOwn: true },
    ],
  ]);
  await chat.load(messages);
  expect(platform.calls.map(({ params: { lastTimestamp, len } }) => [lastTimestamp, len])).toEqual([
    [undefined, '10'],
    ['10', '20'],
  ]);
});

it('receives pushed messages of its own dialogue only', async () => {
  platform.answer('dsapi/chatMessage/getMessageDetail', { data: { _id: 'n', userID: 3, message: '在吗' } });
  const take = vi.fn();
  const scope = effectScope();
  scope.run(() => dialogueWith(8).chat.listen!(take, () => {}));
  emit('message.chatMessageReceive', { dialogueID: 9, _id: 'm' });
  emit('message.chatMessageReceive', { dialogueID: '8', _id: 'n' });
  await vi.waitFor(() =>
    expect(take).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: 'n', value: '在吗' })),
  );
  expect(platform.calls.map(({ params }) => params.msgID)).toEqual(['n']);
  scope.stop();
});

it("sends a file's public URL, and a duration only for voice messages", async () => {
  platform.answer('dsapi/chatMessage/sendMsg');
  await sendToTeacher(
    { kind: 'voice', value: 'file:///a.wav', duration: 5000, date: 90, to: 8 },
    'https://files.test/a.wav',
  );
  expect(platform.calls[0]!.params).toMatchObject({
    dialogueID: '8',
    userID: '1',
    sendID: '1',
    messageType: '2',
    duration: '5000',
    'data[type]': '2',
    'data[value]': 'https://files.test/a.wav',
    ssk: 'parent',
  });
  await sendToTeacher({ kind: 'text', value: '好', date: 91, to: 8 }, '好');
  expect(Object.keys(platform.calls[1]!.params).filter((name) => name.includes('duration'))).toEqual([]);
});
