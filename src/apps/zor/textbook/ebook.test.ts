import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { downloadBook, downloads, getCopy } from './ebook';

const pages = [1, 2, 3].map((number) => ({
  page: String(number),
  url: `https://media.test/${number}.jpg`,
  tagID: undefined,
}));
const names = async () => (await getCopy(802))?.map(({ url }) => url.replace(/^.*ETextbook\/(\d+)-\d+/, '$1'));

it('keeps the older copy until a new one is complete', async () => {
  useUser().loginEnd({ ssk: 's', data: { uid: 1 } });
  let step = (_url: string) => {};
  const device = fakeDevice({
    'FileTransferPlugin.download': ({ url, target }) => {
      step(url);
      device.files.set(target, url);
      return { nativeURL: target };
    },
  });
  expect(await getCopy(802)).toBeUndefined();
  expect(await downloadBook(802, pages.slice(0, 2))).toBe(true);
  expect(await names()).toEqual(['802/1', '802/2']);

  step = (url) => {
    if (url.endsWith('2.jpg')) downloads.running!.cancel();
  };
  expect(await downloadBook(802, pages)).toBe(false);
  expect(await names()).toEqual(['802/1', '802/2']);
  expect(downloads.running).toBeUndefined();

  // A page that fails is downloaded again.
  let failures = 1;
  step = (url) => {
    if (url.endsWith('2.jpg') && failures--) throw { code: 3 };
  };
  expect(await downloadBook(802, pages)).toBe(true);
  expect(await names()).toEqual(['802/1', '802/2', '802/3']);
});

it('cancels a download on sign-out', async () => {
  useUser().loginEnd({ ssk: 's', data: { uid: 3 } });
  const device = fakeDevice({
    'FileTransferPlugin.download': ({ url, target }) => {
      if (url.endsWith('2.jpg')) serviceManager.clearCache();
      device.files.set(target, url);
      return { nativeURL: target };
    },
  });
  expect(await downloadBook(803, pages)).toBe(false);
});
