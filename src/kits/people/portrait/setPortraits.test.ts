import { beforeEach, expect, it, vi } from 'vitest';
import { busyText } from '@/core/exclusive';
import { usePrompt } from '@/core/prompt';
import { requestP } from '@/core/requests';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { $fileTransfer } from '@/device/fileTransfer';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { setPortraits } from './setPortraits';

const tap = (text: string) => {
  const dialog = usePrompt().dialogs.at(-1)!;
  dialog.tap(dialog.buttons.find((button) => button.text === text)!);
};

beforeEach(() => {
  fakeDevice({ 'CameraPlugin.getPicture': () => 'file:///tmp/a.mp4' });
  useUser().loginEnd({
    ssk: 'parent',
    data: {
      uid: 1,
      portrait: 'old',
      children: [
        { uid: 2, ssk: 'first' },
        { uid: 3, ssk: 'second' },
      ],
    },
  });
});

it.each([
  ['the first child', 0, 'first', ['old', 'new', undefined]],
  ['the parent', undefined, 'parent', ['new', undefined, undefined]],
])('changes only the portrait of %s', async (_name, child, ssk, portraits) => {
  vi.spyOn($fileTransfer, 'upload').mockResolvedValue('https://files.test/1.jpg');
  const request = vi.spyOn(requestP, 'jsonp').mockResolvedValue({ status: 0, data: { portraits: 'new' } });
  const info = useUser().info!;
  const { children } = info;
  const done = setPortraits(child === undefined ? undefined : children[child]);
  tap('本地');
  expect(await done).toBe(true);
  expect(request).toHaveBeenCalledWith('user/setPortraitsUrl', { url: 'https://files.test/1.jpg', ssk });
  expect([info, ...children].map((person) => person?.portrait)).toEqual(portraits);
});

it('changes nothing when the parent cancels or the upload fails', async () => {
  const request = vi.spyOn(requestP, 'jsonp');
  const turnedBack = setPortraits();
  tap('取消');
  expect(await turnedBack).toBe(false);
  vi.spyOn($fileTransfer, 'upload').mockRejectedValue(new Error());
  const failed = setPortraits();
  tap('拍照');
  await expect(failed).rejects.toMatchObject({ msg: '上传失败，请重新上传' });
  expect(request).not.toHaveBeenCalled();
});

it('uploads one portrait at a time, and none that was picked before a sign-out', async () => {
  const upload = vi.spyOn($fileTransfer, 'upload').mockReturnValue(new Promise(() => {}));
  void setPortraits();
  tap('本地');
  await vi.waitFor(() => expect(upload).toHaveBeenCalledOnce());
  const second = setPortraits();
  tap('本地');
  await expect(second).rejects.toMatchObject({ msg: busyText });

  void setPortraits();
  serviceManager.clearCache();
  useUser().loginEnd({ ssk: 'other', data: { uid: 4 } });
  tap('本地');
  await new Promise((resolve) => setTimeout(resolve));
  expect(upload).toHaveBeenCalledOnce();
});
