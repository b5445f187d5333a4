import { expect, it, vi } from 'vitest';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { openScreen } from '../../../tests/openScreen';
import DocumentPanel from './DocumentPanel.vue';
import { sizeText } from './documentSize';

it.each([
  [512, '512k'],
  [1000, '1.0M'],
  [2048, '2.0M'],
])('formats %i kilobytes as %s', (size, text) => expect(sizeText(size)).toBe(text));

it('downloads a document, can cancel the download, and opens the file in another app', async () => {
  let finish = () => {};
  let fail = () => {};
  const device = fakeDevice({
    'FileTransferPlugin.download': ({ target }) =>
      new Promise((resolve, reject) => {
        finish = () => {
          device.files.set(target, 'text');
          resolve({});
        };
        fail = () => reject(new Error('aborted'));
      }),
    'FileTransferPlugin.abort': () => fail(),
    'FileOpenerPlugin.open': () => {},
  });
  const onOpened = vi.fn();
  const { root } = openScreen(DocumentPanel, {}, { url: 'https://media.test/plan.doc', size: 512, onOpened });
  const button = () => root.querySelector('button')!;
  const tap = async (text: string) => {
    await vi.waitFor(() => expect(button().textContent).toContain(text));
    button().click();
  };
  await tap('点击下载该文档（512k）');
  const downloads = (count: number) =>
    vi.waitFor(() => expect(callsOf(device, 'FileTransferPlugin.download')).toHaveLength(count));
  await downloads(1);
  await tap('0%...取消下载');
  await tap('点击下载该文档');
  await downloads(2);
  finish();
  await tap('使用第三方应用打开');
  await vi.waitFor(() => expect(onOpened).toHaveBeenCalledOnce());
});
