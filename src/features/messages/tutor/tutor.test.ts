import { beforeEach, expect, it, vi } from 'vitest';
import { requestSV } from '@/core/requests';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { getTutor } from './api';
import { sendToTutor, tutorChat } from './tutorChat';

const send = vi.fn();
const listen = vi.fn();
vi.mock('@/core/push/mySocket', () => ({ useMySocket: () => ({ send, listen }) }));

beforeEach(() => void useUser().loginEnd({ ssk: 'parent', data: { uid: 1, name: '林晓梅', portrait: 'me.png' } }));

it('requests a tutor for a pupil without one, but not while an assignment is pending', async () => {
  platform.answer('selvo/interflow/index', { status: 36 });
  platform.answer('selvo/interflow/addTeacher', { data: { message: [{ tid: 7, tname: '周老师' }] } });
  expect(await getTutor(requestSV, 11)).toMatchObject({ tid: 7, tname: '周老师', unReadTotal: 0 });
  expect(platform.calls[1]!.params).toEqual({ uid: '11', type: '3', ssk: 'parent' });

  platform.answer('selvo/interflow/index', { status: 37, msg: '请稍候' });
  await expect(getTutor(requestSV, 11)).rejects.toMatchObject({ msg: '请稍候' });
  expect(platform.calls).toHaveLength(3);
});

it("parses messages in both formats, and uses the number already loaded as the next page's offset", async () => {
  platform.answer('selvo/interflow/more', {
    data: {
      message: [
        { id: 1, sendID: '1', type: 4, value: '您好', date: '5' },
        { id: 2, sendID: 7, username: '周老师', date: 6, object: { type: 7, value: 'a.mp3', duration: 3000 } },
      ],
    },
  });
  const { messages } = await tutorChat(7, 11).load([]);
  expect(messages).toMatchObject([
    { id: 1, isOwn: true, kind: 'text', value: '您好', date: 5 },
    { id: 2, isOwn: false, name: '周老师', kind: 'voice', value: 'a.mp3', duration: 3000 },
  ]);
  await tutorChat(7, 11).load(messages);
  expect(platform.calls[1]!.params).toEqual({ uid: '11', start: '2', len: '10', ssk: 'parent' });
});

it("shows the tutor's incoming messages, but none that another user has written or received", async () => {
  const stored = [
    { sendID: 7, receiveID: 1 },
    { sendID: 8, receiveID: 1 },
    { sendID: 7, receiveID: 2 },
  ];
  platform.answer('selvo/message/viewContent', ({ params }) => ({
    data: { content: { ...stored[Number(params.contentID)], value: '您好', date: 5 } },
  }));
  const take = vi.fn();
  tutorChat(7, 11).listen!(take, () => {});
  const [, hear] = listen.mock.calls.find(([event]) => event === 'Banvo_chat7')!;
  for (const id of [0, 1, 2]) await hear({ id });
  expect(take.mock.calls).toMatchObject([[{ id: 0 }]]);
});

it("keeps two siblings' chats with the same tutor apart", () => {
  expect(tutorChat(7, 11).name).not.toBe(tutorChat(7, 12).name);
});

it("sends a message with its file's public URL, and notifies the tutor's app", async () => {
  platform.answer('selvo/interflow/send', { data: { id: 9, date: 99 } });
  const arrived = await sendToTutor(
    { kind: 'voice', value: 'file:///a.wav', duration: 5000, date: 90, to: 7 },
    'https://files.test/a.wav',
  );
  expect(arrived).toEqual({ id: 9, date: 99 });
  expect(platform.calls[0]!.params).toMatchObject({
    sendID: '1',
    receiveID: '7',
    type: '7',
    value: 'https://files.test/a.wav',
    'object[value]': 'https://files.test/a.wav',
    'object[duration]': '5000',
  });
  await sendToTutor({ kind: 'text', value: '好', date: 91, to: 7 }, '好');
  expect(Object.keys(platform.calls[1]!.params).filter((name) => name.includes('duration'))).toEqual([]);
  expect(send.mock.calls.slice(0, 2)).toMatchObject([
    ['message', { id: 9, Type: 'Banvo_chat1', peerID: 7 }],
    ['message', { Type: 'Banvo_APP', peerID: 7, from: 'msg', msg: { name: '林晓梅', date: 99 } }],
  ]);
});
