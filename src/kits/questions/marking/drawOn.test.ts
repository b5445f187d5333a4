import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { drawOn } from './drawOn';

const url = 'https://files.test/answer.jpg';

it.each([
  ['drawn on', { isEdit: true, status: 0 }, 'file:///cache/new.jpg'],
  ['closed without drawing', { isEdit: false, status: 0 }, undefined],
  ['cancelled', { isEdit: true, status: 1 }, undefined],
])('on Android opens the image on the native drawing board: %s', async (_how, result, drawn) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const device = fakeDevice({ 'DrawingBoardPlugin.showDrawingBoard': () => ({ path: '/cache/new.jpg', ...result }) });
  expect(await drawOn(url)).toBe(drawn);
  const [[{ title, path }]] = callsOf(device, 'DrawingBoardPlugin.showDrawingBoard') as [
    [{ title: string; path: string }],
  ];
  expect([title, device.files.get(`file://${path}`)]).toEqual(['画板', url]);
});

it('shows a toast if the image cannot be downloaded', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const showTip = vi.spyOn(usePrompt(), 'showTip');
  fakeDevice({
    'DrawingBoardPlugin.showDrawingBoard': () => {},
    'FileTransferPlugin.download': () => {
      throw { code: 3 };
    },
  });
  expect(await drawOn(url)).toBeUndefined();
  expect(showTip).toHaveBeenCalledWith('网络连接失败');
});
