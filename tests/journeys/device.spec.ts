import type { Locator, Page } from '@playwright/test';
import { expect, test } from './app';
import { drag, resize } from './gestures';

/** Creates a 1600 × 1200 photo in four colours: red and green at the top, blue and white at the bottom. */
async function photo(page: Page) {
  const address = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1600, height: 1200 });
    const context = canvas.getContext('2d')!;
    ['red', 'lime', 'blue', 'white'].forEach((colour, quarter) => {
      context.fillStyle = colour;
      context.fillRect((quarter % 2) * 800, Math.floor(quarter / 2) * 600, 800, 600);
    });
    return canvas.toDataURL('image/png');
  });
  return { name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1]!, 'base64') };
}

/** Returns an image's size and the colours of its corners, row by row. */
const look = (picture: Locator) =>
  picture.evaluate(async (image: HTMLImageElement) => {
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!;
    context.drawImage(image, 0, 0);
    const colourAt = (x: number, y: number) =>
      [...context.getImageData(x, y, 1, 1).data]
        .slice(0, 3)
        .map((part) => (part > 127 ? 'f' : '0'))
        .join('');
    const corners = [
      [5, 5],
      [width - 5, 5],
      [5, height - 5],
      [width - 5, height - 5],
    ];
    return `${width}x${height} ${corners.map(([x, y]) => colourAt(x!, y!)).join(' ')}`;
  });

test('a photo is picked, cropped, uploaded and displayed', async ({ gallery, page }) => {
  await gallery.open('camera');
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '本地' }).click();
  await (await chooser).setFiles(await photo(page));
  const picture = page.getByAltText('选择的图片');
  expect(await look(picture)).toBe('1280x960 f00 0f0 00f fff');

  await page.getByRole('button', { name: '裁剪' }).click();
  await page.getByRole('button', { name: '旋转' }).click();
  // Turning the phone must keep the selection, which is the whole photo.
  await resize(page, 844, 390);
  await page.getByRole('button', { name: '完成' }).click();
  const turned = '720x960 00f f00 fff 0f0';
  await expect.poll(() => look(picture)).toBe(turned);

  await page.getByRole('button', { name: '上传' }).click();
  const uploaded = page.getByAltText('上传的图片');
  await expect(uploaded).toHaveAttribute('src', /\/content\/resource\/\d{8}\/\d+\/feedback\/\d{13}\.jpeg$/);
  expect(await look(uploaded)).toBe(turned);

  // A selection that a turn shrinks below the cropper's smallest size stays in its corner, which is green.
  await resize(page, 390, 844);
  // Wait until the first cropper has slid out, or its corner would be dragged.
  await expect(page.locator('.point-nw')).toHaveCount(0);
  await page.getByRole('button', { name: '裁剪' }).click();
  await drag(page, page.locator('.point-nw'), 290, 410);
  await resize(page, 844, 390);
  await page.getByRole('button', { name: '完成' }).click();
  await expect.poll(() => look(picture)).toMatch(/ 0f0 0f0 0f0 0f0$/);
});

/** Uploads a text from the gallery page as the given account, and reads it back from its URL. */
const uploadText = (page: Page, userInfo?: object) =>
  page.evaluate(async (account) => {
    const { $fileTransfer } = window as any;
    const file = new Blob(['家长签名'], { type: 'text/plain' });
    const address = await $fileTransfer
      .upload(file, { from: '通知', userInfo: account })
      .catch(({ msg }: Error & { msg: string }) => msg);
    return address.startsWith('http') ? `${address} ${await (await fetch(address)).text()}` : address;
  }, userInfo);

test('uploads work with every file store, and a failed signing request is retried', async ({ gallery, page }) => {
  await gallery.open('camera');
  await page.waitForFunction(
    () => '$fileTransfer' in window && localStorage.getItem('Marevo-appDB.user')?.includes('"children"'),
  );
  expect(await uploadText(page)).toMatch(/alioss\/content\/resource\/\d{8}\/\d+\/通知\/\d{13}\.plain 家长签名$/);
  expect(await uploadText(page, { uid: 5 })).toMatch(/alioss\/content\/resource\/\d{8}\/5\/.* 家长签名$/);
  const { host, ssk } = await page.evaluate(() => ({
    host: window.appConf!.domain,
    ssk: JSON.parse(localStorage.getItem('Marevo-appDB.user')!).ssk,
  }));
  expect(await uploadText(page, { uid: 5, uploadType: 'txoss', host, ssk })).toMatch(/txoss\/5\/.* 家长签名$/);

  const refusal = { route: 'upload/getTyySignUrl', reply: { status: 1 } };
  await gallery.disturb({ ...refusal, times: 3 });
  expect(await uploadText(page, { uid: 5, uploadType: 'ctoss' })).toMatch(/ctoss\/5\/.* 家长签名$/);
  await gallery.disturb({ ...refusal, times: 4 });
  expect(await uploadText(page, { uid: 5, uploadType: 'ctoss' })).toBe('获取签名失败，请稍后重试');
});
