import { effectScope } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { holdBackButton, pressBack } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { callsOf, fakeDevice, type FakeDevice } from '../../../tests/fakeDevice';
import { useRecordVoice, type RecordMode } from './useRecordVoice';

vi.mock('@/core/navigation', async (original) => ({
  ...(await original<object>()),
  useNavigation: () => ({ current: undefined }),
}));

let device: FakeDevice;
/** Milliseconds that the fake recorder takes to close its file. */
let closing = 0;

beforeEach(() => {
  vi.useFakeTimers();
  closing = 0;
  let finish = (_report: unknown) => {};
  device = fakeDevice({
    'AudioRecorderPlugin.record': (path: string) =>
      new Promise((resolve) => {
        device.files.set(path, 'sound');
        finish = resolve;
      }),
    'AudioRecorderPlugin.stop': () => void setTimeout(() => finish({}), closing),
    'ToastPlugin.show': () => {},
  });
});

function open(mode: RecordMode) {
  const done = vi.fn();
  const scope = effectScope();
  return { done, scope, ...scope.run(() => useRecordVoice(mode, done))! };
}

const tips = () => callsOf(device, 'ToastPlugin.show').map(([text]) => text);
const stops = () => callsOf(device, 'AudioRecorderPlugin.stop').length;

it.each([
  ['tap', 150, undefined, '录音时间过短'],
  ['hold', 150, undefined, '按键时间过短'],
  ['tap', 5000, expect.objectContaining({ duration: 5000 }), undefined],
  ['hold', 5000, expect.objectContaining({ duration: 5000 }), undefined],
  ['tap', 400_000, expect.objectContaining({ duration: expect.closeTo(300_000, -2) }), undefined],
  ['hold', 400_000, expect.objectContaining({ duration: expect.closeTo(59_000, -2) }), '已满1分钟，录音已自动发送'],
] as const)('handles a recording in %s mode that is stopped after %i ms', async (mode, time, recording, tip) => {
  const { start, stop, done, rvText } = open(mode);
  void start();
  expect(rvText.value).toBe('准备中');
  await vi.advanceTimersByTimeAsync(time);
  stop();
  await vi.advanceTimersByTimeAsync(399 - Math.min(time, 399));
  if (time < 400) expect(stops()).toBe(0);
  await vi.advanceTimersByTimeAsync(10);
  expect(done.mock.calls).toEqual([[recording]]);
  expect(tips()).toEqual(tip ? [tip] : []);
});

it('stops and discards a recording when its screen is unmounted', async () => {
  const { start, done, scope } = open('tap');
  void start();
  await vi.advanceTimersByTimeAsync(3000);
  scope.stop();
  await vi.advanceTimersByTimeAsync(10);
  expect(stops()).toBe(1);
  expect(done).toHaveBeenCalledWith(undefined);
  expect(usePrompt().tips).toEqual([]);
});

it('ignores the back key while a recording runs', async () => {
  const { start, stop, done } = open('tap');
  const close = vi.fn();
  const release = holdBackButton('overlay', close);
  void start();
  await vi.advanceTimersByTimeAsync(3000);
  pressBack();
  expect(close).not.toHaveBeenCalled();
  stop();
  await vi.advanceTimersByTimeAsync(10);
  expect(done).toHaveBeenCalledWith(expect.objectContaining({ duration: 3000 }));
  pressBack();
  expect(close).toHaveBeenCalledOnce();
  release();
});

it('stops its clock while the recorder closes the file', async () => {
  closing = 8000;
  const { start, stop, done, rvText } = open('hold');
  void start();
  await vi.advanceTimersByTimeAsync(55_010);
  stop();
  await vi.advanceTimersByTimeAsync(7000);
  expect(rvText.value).toBe('0:55');
  await vi.advanceTimersByTimeAsync(1100);
  expect(done).toHaveBeenCalledWith(expect.objectContaining({ duration: expect.closeTo(55_010, -2) }));
  expect(tips()).toEqual([]);
});
