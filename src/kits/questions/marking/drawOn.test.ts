import { beforeEach, expect, it, vi } from 'vitest';
import { pressBack } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { drawOn } from './drawOn';

const url = 'https://files.test/answer.jpg';
const upload = async (drawing: string) => `uploaded ${drawing}`;

beforeEach(() => void vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android'));

it.each([
  ['drawn on', { isEdit: true, status: 0 }, 'uploaded file:///cache/new.jpg'],
  ['closed without drawing', { isEdit: false, status: 0 }, undefined],
  ['cancelled', { isEdit: true, status: 1 }, undefined],
])('on Android opens the image on the native drawing board: %s', async (_how, result, drawn) => {
  let shown: unknown;
  const device = fakeDevice({
    'DrawingBoardPlugin.showDrawingBoard': ({ title, path }) => {
      shown = [title, device.files.get(`file://${path}`)];
      return { path: '/cache/new.jpg', ...result };
    },
  });
  expect(await drawOn(url, upload)).toBe(drawn);
  expect(shown).toEqual(['画板', url]);
  await vi.waitFor(() => expect(device.files.size).toBe(0));
});

it('opens the right image while the one that the teacher gave up on is still being downloaded', async () => {
  const downloads: (() => void)[] = [];
  const device = fakeDevice({
    'FileTransferPlugin.download': async ({ url: source, target }) => {
      await new Promise<void>((resolve) => downloads.push(resolve));
      device.files.set(target, source);
    },
    'DrawingBoardPlugin.showDrawingBoard': ({ path }) => ({ path, isEdit: true, status: 0 }),
  });
  const first = drawOn('https://files.test/other.jpg', upload);
  await vi.waitFor(() => expect(downloads).toHaveLength(1));
  pressBack();
  expect(await first).toBeUndefined();
  const second = drawOn(url, async (drawing) => device.files.get(drawing)!);
  await vi.waitFor(() => expect(downloads).toHaveLength(2));
  downloads.forEach((finish) => finish());
  expect(await second).toBe(url);
  await vi.waitFor(() => expect(device.files.size).toBe(0));
});

it('shows a toast if the image cannot be downloaded', async () => {
  const showTip = vi.spyOn(usePrompt(), 'showTip');
  fakeDevice({
    'DrawingBoardPlugin.showDrawingBoard': () => {},
    'FileTransferPlugin.download': () => {
      throw { code: 3 };
    },
  });
  expect(await drawOn(url, upload)).toBeUndefined();
  expect(showTip).toHaveBeenCalledWith('网络连接失败');
});
