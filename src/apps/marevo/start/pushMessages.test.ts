import { expect, it, vi } from 'vitest';
import { on } from '@/core/events';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { push } from './pushMessages';

it('emits an event for chat messages, shows notices as notifications, and ignores pushes without content', () => {
  const device = fakeDevice({ 'LocalNotificationPlugin.schedule': () => {} });
  const chat = vi.fn();
  on('message.chatMessageReceive', chat);
  push.receive!(undefined);
  push.receive!({ type: 11 });
  push.receive!({ type: 11, content: { mtype: 619, content: { dialogueID: 3 } } });
  push.receive!({ content: { mtype: 1, content: { typeName: '学校通知', message: '<p>下周三 家长会</p>' } } });
  expect(chat).toHaveBeenCalledExactlyOnceWith({ dialogueID: 3 });
  expect(callsOf(device, 'LocalNotificationPlugin.schedule')).toMatchObject([
    [{ title: '学校通知', text: '下周三 家长会' }],
  ]);
});
