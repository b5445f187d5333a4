import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { $androidPermission } from '.';
import { shownPurpose } from './purpose';

const { camera_permission_info: camera, storage_permission_info: storage } = $androidPermission;

/** Fakes an Android phone whose user answers permission dialogs as the options say. */
function phone({ sdk = 30, granted = true, held = false, answer = async () => {} } = {}) {
  return fakeDevice({
    'DevicePlugin.info': () => ({ uuid: 'u', sdk }),
    'PermissionPlugin.check': () => held,
    'PermissionPlugin.request': async () => {
      await answer();
      return granted;
    },
  });
}

beforeEach(() => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
});

it('requests media permissions instead of storage on newer phones', async () => {
  const device = phone({ sdk: 33 });
  expect(await $androidPermission.checkPermission([storage.permission])).toBe(true);
  expect(callsOf(device, 'PermissionPlugin.request').flat()).toEqual([
    'android.permission.READ_MEDIA_IMAGES',
    'android.permission.READ_MEDIA_AUDIO',
    'android.permission.READ_MEDIA_VIDEO',
  ]);
});

it('requests nothing on iOS, which prompts by itself', async () => {
  const device = phone();
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone');
  expect(await $androidPermission.checkPermission([camera.permission])).toBe(true);
  expect(await $androidPermission.getPhotoSavePermission()).toEqual([]);
  expect(device.calls).toEqual([]);
});

it.each([
  ['a refusal, shows an explanation and skips the action', { granted: false }, 0, [camera.desc]],
  ['a failed request, goes on', { answer: () => Promise.reject('no such permission') }, 1, []],
])('after %s', async (_what, phoneState, calls, dialogs) => {
  phone(phoneState);
  const action = vi.fn();
  await $androidPermission.checkPermissionWithFun(action, camera);
  expect(action).toHaveBeenCalledTimes(calls);
  expect(usePrompt().dialogs.map(({ body }) => body)).toEqual(dialogs);
});

it("shows a permission's purpose while the system dialog stays open", async () => {
  vi.useFakeTimers();
  const thinks = (ms: number) => phone({ answer: () => new Promise((resolve) => setTimeout(resolve, ms)) });
  thinks(400);
  const quick = $androidPermission.checkPermission([camera.permission], '用于扫码');
  await vi.advanceTimersByTimeAsync(600);
  await quick;
  expect(shownPurpose.value).toBe('');

  thinks(3000);
  const slow = $androidPermission.checkPermission([camera.permission], '用于扫码');
  await vi.advanceTimersByTimeAsync(600);
  expect(shownPurpose.value).toBe('用于扫码');
  await vi.advanceTimersByTimeAsync(3000);
  await slow;
  expect(shownPurpose.value).toBe('');
  vi.useRealTimers();
});

it("doesn't ask again for two days after a denial", async () => {
  vi.useFakeTimers();
  const device = phone({ granted: false });
  const asked = async () => {
    await $androidPermission.checkWithPrompt([camera]);
    return callsOf(device, 'PermissionPlugin.request').length;
  };
  expect(await asked()).toBe(1);
  vi.advanceTimersByTime(47 * 3_600_000);
  expect(await asked()).toBe(1);
  vi.advanceTimersByTime(2 * 3_600_000);
  expect(await asked()).toBe(2);
  vi.useRealTimers();
});
