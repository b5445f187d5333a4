import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { $camera } from '.';
import { chooseFiles, fitPicture } from './browserFiles';

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
});

it.each([
  [4000, 3000, 1280, 960, '1280x960'],
  [4000, 3000, 960, 1280, '1280x960'],
  [3000, 4000, 1280, 960, '960x1280'],
  [800, 600, 1280, 960, '800x600'],
  [3000, 1000, 1280, 960, '1280x427'],
])('a picture of %i × %i fits %i × %i', (width, height, targetWidth, targetHeight, size) => {
  const fitted = fitPicture(width, height, { targetWidth, targetHeight });
  expect(`${fitted.width}x${fitted.height}`).toBe(size);
});

it('in a browser without `cancel`, takes a later touch for a closed chooser, but not a double tap', async () => {
  vi.useFakeTimers();
  // Old browsers are detected by a body without `popover`, which happy-dom's has.
  vi.spyOn(document, 'body', 'get').mockReturnValue({ append() {} } as never);
  const closed = vi.fn();
  void chooseFiles({ accept: 'image/*' }).then(closed);
  for (const [pause, calls] of [
    [200, []],
    [1500, [[[]]]],
  ] as const) {
    await vi.advanceTimersByTimeAsync(pause);
    document.dispatchEvent(new Event('pointerdown'));
    await vi.advanceTimersByTimeAsync(0);
    expect(closed.mock.calls).toEqual(calls);
  }
  vi.useRealTimers();
});

it('blocks the screen while a browser reads the chosen photo, so that no form is sent without it', async () => {
  vi.spyOn(HTMLImageElement.prototype, 'decode').mockReturnValue(new Promise(() => {}));
  void $camera.imagePick();
  const input = document.querySelector('input')!;
  Object.defineProperty(input, 'files', { value: [new File([''], 'a.jpg')] });
  input.dispatchEvent(new Event('change'));
  await vi.waitFor(() => expect(usePrompt().loadingText).not.toBe(''));
});

const phone = (getPicture: () => unknown, actions = {}) =>
  fakeDevice({ 'CameraPlugin.getPicture': getPicture, ...actions });

it('returns a photo as a data URL, or as a file with a unique name', async () => {
  phone(() => 'AAAA');
  expect(await $camera.camera()).toBe('data:image/jpeg;base64,AAAA');
  const device = phone(() => 'file:///tmp/temp.PNG.jpg');
  device.files.set('file:///tmp/temp.PNG.jpg', '…');
  expect(await $camera.imagePick({ result: 'file' })).toMatch(/^app:\/\/localhost\/_app_file_\/tmp\/\d{13}\.jpg$/);
});

it("uses the crop plugin on Android if the target isn't square", async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const device = phone(() => '', { 'CropPlugin.getPicture': () => 'file:///tmp/a.jpg' });
  device.files.set('file:///tmp/a.jpg', '…');
  await $camera.imagePick({ result: 'file', targetWidth: 1080, targetHeight: 960 });
  expect(callsOf(device, 'CropPlugin.getPicture')).toEqual([[0, 1080, 960]]);
});

it('distinguishes a failure from a cancellation', async () => {
  phone(() => {
    throw 'No Image Selected';
  });
  expect(await $camera.camera()).toBeUndefined();
  phone(() => {
    throw { code: 20, message: 'Camera cancelled.' };
  });
  expect(await $camera.camera()).toBeUndefined();
  phone(() => {
    throw 'has no access to assets';
  });
  await expect($camera.camera()).rejects.toMatchObject({ msg: '获取图片失败' });
});

it('takes no photo without the permission to save it', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const device = phone(() => 'AAAA', {
    'DevicePlugin.info': () => ({ sdk: 33 }),
    'PermissionPlugin.request': (permission: string) => permission.endsWith('CAMERA'),
  });
  expect(await $camera.camera()).toBeUndefined();
  expect(usePrompt().dialogs.at(-1)?.body).toContain('照片与视频');
  expect(callsOf(device, 'CameraPlugin.getPicture')).toEqual([]);
});
