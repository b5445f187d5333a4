import { expect, it, vi } from 'vitest';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { createDir, encodeAddress, fileDownload, getFile, renameFile } from '.';

it('resolves an app: URL to its file', async () => {
  const device = fakeDevice();
  device.files.set('file:///pictures/a.jpg', '…');
  expect((await getFile('app://localhost/_app_file_/pictures/a.jpg')).nativeURL).toBe('file:///pictures/a.jpg');
  expect((await renameFile('file:///pictures/a.jpg', 'b.jpg')).nativeURL).toBe('file:///pictures/b.jpg');
});

it("creates directories only inside the app's data folder", async () => {
  fakeDevice();
  expect((await createDir('/a//../b/')).nativeURL).toBe('file:///data/a/b');
});

it("doesn't encode a URL twice", () => {
  expect(encodeAddress('https://a.b/作 业%20一.pdf?x=1&y=50%')).toBe(
    'https://a.b/%E4%BD%9C%20%E4%B8%9A%20%E4%B8%80.pdf?x=1&y=50%25',
  );
});

const request = { url: 'https://a.b/new.apk', dir: 'd', name: 'app.apk' };
const target = 'file:///data/d/app.apk';

it('reuses an existing file unless overwrite is set', async () => {
  const device = fakeDevice();
  device.files.set(target, 'old');
  await fileDownload(request);
  expect(device.files.get(target)).toBe('old');
  await fileDownload({ ...request, overwrite: true });
  expect(device.files).toEqual(new Map([[target, request.url]]));
});

it('keeps the old file and deletes the partial one when a download fails', async () => {
  const device = fakeDevice({
    'FileTransferPlugin.download': ({ target: unfinished }) => {
      device.files.set(unfinished, 'half');
      throw { code: 3 };
    },
  });
  device.files.set(target, 'old');
  await expect(fileDownload({ ...request, overwrite: true })).rejects.toEqual({ code: 3 });
  expect(device.files).toEqual(new Map([[target, 'old']]));
});

it('shares one download between concurrent callers, who can each follow and cancel it', async () => {
  let goOn = () => {};
  const pause = () => new Promise<void>((resolve) => (goOn = resolve));
  const device = fakeDevice({
    'FileTransferPlugin.download': async function* ({ url, target: unfinished }) {
      await pause();
      yield { lengthComputable: true, loaded: 1, total: 2 };
      await pause();
      device.files.set(unfinished, url);
    },
  });
  const first = fileDownload(request);
  const cancel = new AbortController();
  const second = fileDownload(request, { signal: cancel.signal, onProgress: () => cancel.abort() });
  await vi.waitUntil(() => callsOf(device, 'FileTransferPlugin.download').length);
  goOn();
  await expect(second).rejects.toMatchObject({ name: 'AbortError' });
  goOn();
  expect((await first).nativeURL).toBe(target);
  expect(callsOf(device, 'FileTransferPlugin.download')).toHaveLength(1);
});

it.each([
  ['https://a.b/photo.jpeg', /^\d{13}\.jpeg$/],
  ['https://a.b/photo.png?size=large', /^\d{13}\.png$/],
  ['https://a.b/photo', /^\d{13}$/],
])('names the file downloaded from %s', async (url, name) => {
  fakeDevice();
  expect((await fileDownload({ url })).name).toMatch(name);
});
