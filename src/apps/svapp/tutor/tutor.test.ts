import { effectScope } from 'vue';
import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage/serviceManager';
import { platform } from '../../../../tests/platform';
import { sendToTutor } from './api';
import { useTutor } from './useTutor';

const page = {
  tid: 7,
  tname: '周老师',
  message: [
    { id: 21, sendID: 7, type: 4, value: '你好' },
    { id: 22, sendID: 1, type: 4, value: '老师好' },
  ],
};

function enter() {
  vi.useFakeTimers();
  serviceManager.clearCache();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1 } });
  const scope = effectScope();
  return { ...scope.run(useTutor)!, leave: () => scope.stop() };
}

it('requests a tutor only once, and loads the messages before the oldest one shown', async () => {
  platform.answer('selvo/interflow/index', { status: 36 });
  platform.answer('selvo/interflow/addTeacher');
  platform.answer('selvo/interflow/more', { data: { message: [] } });
  const { chat } = enter();
  await vi.advanceTimersByTimeAsync(7000);
  platform.answer('selvo/interflow/index', { data: page });
  await vi.advanceTimersByTimeAsync(30_000);
  expect(platform.routes().filter((route) => route.endsWith('addTeacher'))).toHaveLength(1);

  const asked = platform.calls.length;
  const { messages } = await chat.value!.load([]);
  expect(messages).toMatchObject([
    { id: 21, isOwn: false, name: '周老师' },
    { id: 22, isOwn: true },
  ]);
  expect(platform.calls).toHaveLength(asked);
  await chat.value!.load(messages);
  expect(platform.calls.at(-1)!.params).toMatchObject({ lastID: '21', len: '10' });
});

it('gives up polling after 30 seconds, and stops when the pupil leaves', async () => {
  platform.answer('selvo/interflow/index', { status: 37 });
  const { hasGivenUp, page: shown, leave } = enter();
  await vi.advanceTimersByTimeAsync(40_000);
  expect(hasGivenUp.value).toBe(true);
  const asked = platform.calls.length;
  await vi.advanceTimersByTimeAsync(20_000);
  expect(platform.calls).toHaveLength(asked);

  await shown.reload();
  leave();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(platform.calls).toHaveLength(asked + 1);
});

it('sends a voice message with its duration', async () => {
  platform.answer('selvo/interflow/send');
  await sendToTutor(
    { kind: 'voice', value: 'file:///a.wav', duration: 5000, date: 1, to: 7 },
    'https://files.test/a.wav',
  );
  expect(platform.calls[0]!.params).toMatchObject({
    receiveID: '7',
    type: '7',
    value: 'https://files.test/a.wav',
    duration: '5000',
  });
});
