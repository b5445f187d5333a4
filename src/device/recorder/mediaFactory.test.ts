import { beforeEach, expect, it, vi } from 'vitest';
import { wait } from '@/core/wait';
import { fakeDevice } from '../../../tests/fakeDevice';
import { useMediaFactory } from './mediaFactory';

beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }));

/** Fakes a phone whose recorder finishes with `report()` when stopped, or never finishes if `report` is absent. */
function phone(report?: () => unknown) {
  let finish = (_report: unknown) => {};
  const device = fakeDevice({
    'AudioRecorderPlugin.record': (path: string) =>
      new Promise((resolve) => {
        device.files.set(path, 'sound');
        finish = resolve;
      }),
    'AudioRecorderPlugin.stop': () => report && finish(Promise.resolve().then(report)),
  });
  return device;
}

async function recordFor(time: number) {
  const { startRecord, stopRecord } = useMediaFactory();
  const recording = startRecord('bvapp/record').catch((error) => error.message);
  await vi.advanceTimersByTimeAsync(time);
  stopRecord();
  await vi.advanceTimersByTimeAsync(15_000);
  return recording;
}

it.each([
  ['that reports the duration', () => ({ duration: 2950 }), { duration: 2950 }],
  ['that takes 10 s to close the file', () => wait(10_000).then(() => ({ duration: 2950 })), { duration: 2950 }],
  ['that reports no valid duration', () => ({ duration: -1 }), { duration: 3000 }],
])('records on a phone %s', async (_, report, expected) => {
  phone(report);
  expect(await recordFor(3000)).toEqual({
    ...expected,
    nativeURL: expect.stringMatching(/^app:\/\/localhost\/_app_file_\/data\/bvapp\/record\/17\d{11}\.wav$/),
  });
});

it.each([
  ['that fails', () => Promise.reject(new Error('EIO'))],
  ['that never reports back', undefined],
])('gives up on a recorder %s, and can be used again', async (_, report) => {
  phone(report);
  expect(await recordFor(3000)).toBe('录音失败');
  await vi.advanceTimersByTimeAsync(200);
  phone(() => ({ duration: 1500 }));
  expect(await recordFor(1500)).toMatchObject({ duration: 1500 });
});

it('ends a recording that is stopped before it has started, and stays busy briefly afterwards', async () => {
  phone(() => ({ duration: 20 }));
  const { startRecord, stopRecord, status } = useMediaFactory();
  const recording = startRecord();
  stopRecord();
  expect(await recording).toMatchObject({ duration: 20 });
  expect(status).toEqual({ recording: false, isBusy: true, pause: false });
  await expect(startRecord()).rejects.toThrow('请稍后再试');
  await vi.advanceTimersByTimeAsync(200);
  expect(status.isBusy).toBe(false);
});

it('ends a running recording if another one is started, which gets no result', async () => {
  phone(() => ({ duration: 3000 }));
  const { startRecord } = useMediaFactory();
  const recording = startRecord();
  await vi.advanceTimersByTimeAsync(3000);
  await expect(startRecord()).rejects.toThrow('请稍后再试');
  expect(await recording).toMatchObject({ duration: 3000 });
});

it('excludes pauses from the duration', async () => {
  phone(() => ({}));
  const { startRecord, stopRecord, pauseRecord, resumeRecord } = useMediaFactory();
  const recording = startRecord();
  for (const next of [pauseRecord, resumeRecord, pauseRecord, stopRecord]) {
    await vi.advanceTimersByTimeAsync(1000);
    next();
  }
  expect(await recording).toMatchObject({ duration: 2000 });
});
