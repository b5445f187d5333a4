import { beforeEach, expect, it, vi } from 'vitest';
import { on } from '@/core/events';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { noticePlugin } from '@/device/plugins/noticePlugin';
import { callsOf, fakeDevice, type FakeDevice } from '../../../tests/fakeDevice';
import { push } from './push';

const homework = { mtype: 301, content: { description: '数学作业', assignmentID: 5 } };
const lesson = { mtype: 308, content: { title: '微课', text: '三角形的边', weikeID: 7, assignmentItemID: 8 } };
const liveClass = { type: 600, content: { mtype: 614, content: { teachingID: 9 } } };

const signIn = (utype: number, children: object[] = []) =>
  useUser().loginEnd({ data: { uid: 3, id: 30, utype, bvssk: 'classroom', children } });
const child = (uid: number) => ({ uid, bvinfo: { uid: uid * 10 } });

let device: FakeDevice;
const notices = () =>
  callsOf(device, 'NoticePlugin.showNotification').map(([title, text, data]) => [
    title,
    text,
    JSON.parse(data as string),
  ]);

beforeEach(() => {
  device = fakeDevice({ 'NoticePlugin.showNotification': () => 1 });
});

it.each([
  ['homework', { content: homework }, ['推送提醒', '数学作业', homework]],
  ['a lesson', { content: lesson }, ['微课', '三角形的边', lesson]],
])('shows a notification for %s and refreshes the unread counts', (_what, message, told) => {
  const counted = vi.fn();
  const stop = on('message.systemNotice', counted);
  push.receive!(message);
  stop();
  expect(notices()).toMatchObject([told]);
  expect(counted).toHaveBeenCalledOnce();
});

it.each([
  [1, ['老师已经开始上课']],
  [2, []],
  [3, []],
])('shows the start of a live class to pupils only: account type %i', (utype, tips) => {
  signIn(utype);
  push.receive!(liveClass);
  push.receive!({ type: 600 });
  expect(usePrompt().tips.map(({ text }) => text)).toEqual(tips);
  expect(notices()).toEqual([]);
});

it.each([
  [2, homework, 'main.teaHomeworkClass', { id: 5, name: '数学作业' }],
  [1, homework, 'main.homeworkDetail', { assignmentId: 5, name: '数学作业', uid: 30 }],
  [1, lesson, 'main.video', { id: 7, assignmentItemID: 8 }],
  [3, homework, 'main.homeworkDetail', { assignmentId: 5, uid: 40 }, [child(4)]],
  [3, homework, 'main.systemMessage', {}, [child(4), child(6)]],
])(
  'links the notification to its screen for account type %i: %o',
  (utype, { mtype, content }, state, params, children?) => {
    signIn(utype, children);
    expect(push.notificationLink!(mtype, content)).toMatchObject({ state, params });
    expect(push.notificationLink!(mtype, undefined)).toBeUndefined();
  },
);

it('passes on the payload of a tapped notification', async () => {
  document.documentElement.dataset.deviceReady = 'true';
  fakeDevice({ 'NoticePlugin.deviceReady': () => JSON.stringify(lesson) });
  const tapped = vi.fn();
  push.onTap!(tapped);
  await vi.waitFor(() => expect(tapped).toHaveBeenCalledExactlyOnceWith(lesson));
});

it.each([{ data: JSON.stringify(lesson) }, lesson])('passes on the payload when the phone delivers %j', (tapped) => {
  vi.spyOn(noticePlugin, 'onClick').mockImplementationOnce((hear) => {
    hear(tapped);
    return () => {};
  });
  const heard = vi.fn();
  push.onTap!(heard);
  expect(heard).toHaveBeenCalledExactlyOnceWith(lesson);
});
