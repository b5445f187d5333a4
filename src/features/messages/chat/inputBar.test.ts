import { beforeEach, expect, it, vi } from 'vitest';
import { lokiService } from '@/core/storage';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import InputBar from './InputBar.vue';

beforeEach(() => {
  vi.useFakeTimers();
  lokiService.loadUserDB(7);
  fakeNavigation();
  let finish = () => {};
  const device = fakeDevice({
    'AudioRecorderPlugin.record': (path: string) =>
      new Promise<void>((resolve) => {
        device.files.set(path, 'sound');
        finish = resolve;
      }),
    // Phones take up to four seconds to close the file.
    'AudioRecorderPlugin.stop': () => void setTimeout(() => finish(), 4000),
  });
});

it.each([
  ['sends a voice message if the user leaves after it', ['press', 'release', 'leave'], 1],
  ['drops a voice message if the user leaves during it', ['press', 'leave'], 0],
  [
    'drops a voice message on the bin, also if the user presses again',
    ['press', 'toBin', 'release', 'press', 'away'],
    0,
  ],
  ["doesn't send a voice message as another account", ['press', 'release', 'signInAsAnother'], 0],
] as const)('%s', async (_, steps, count) => {
  const onSend = vi.fn();
  const { root, close } = openScreen(InputBar, {}, { chat: 'a', onSend });
  root.querySelector<HTMLElement>('[aria-label=语音]')!.click();
  await vi.advanceTimersByTimeAsync(100);
  const button = root.querySelector<HTMLElement>('[aria-label=录音]')!;
  button.setPointerCapture = () => {};
  const point = (type: string, clientX = 0) =>
    button.dispatchEvent(Object.assign(new Event(type), { clientX, clientY: 0, buttons: 1 }));
  const actions = {
    press: () => point('pointerdown'),
    // Without a layout, the bin lies at 0.
    toBin: () => point('pointermove'),
    away: () => point('pointermove', 500),
    release: () => point('pointerup'),
    leave: close,
    signInAsAnother: () => lokiService.loadUserDB(8),
  };
  for (const step of steps) {
    actions[step]();
    await vi.advanceTimersByTimeAsync(1500);
  }
  await vi.advanceTimersByTimeAsync(4000);
  expect(onSend).toHaveBeenCalledTimes(count);
});
