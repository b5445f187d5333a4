/*
 * Covers recording, playing and drawing: voice answers, videos, photos, signatures and marks on
 * pictures. Real playback is judged by the media element's own time, and drawings by the size or
 * the pixels of the exported image. Several tests replace browser functions or send pointer events
 * to bring about slow recorders, broken videos and two-finger gestures. `untilStill` comes before
 * gestures at fixed coordinates, which would miss a surface that still moves.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { drag, resize, untilStill } from './gestures';

/** Resolves once an audio or video element is actually playing. */
const plays = (page: Page, selector: string) =>
  expect
    .poll(() =>
      page
        .locator(selector)
        .last()
        .evaluate((media: HTMLMediaElement) => media.currentTime),
    )
    .toBeGreaterThan(0.3);

test('a voice answer is recorded, stopped and played', async ({ gallery, page }) => {
  await gallery.open('voice');
  await page.getByRole('button', { name: '语音作答' }).click();
  const panel = page.getByRole('dialog', { name: '录音' });
  await panel.getByRole('button', { name: '录音' }).click();
  await expect(panel.getByText('00:02')).toBeVisible();
  // Phones need up to four seconds to close the file. Tapping the close button meanwhile must not lose the answer.
  await page.evaluate(() => {
    // Keeps the original function, which the replacement calls 1.5 seconds later with the same
    // recorder. The close button is thus clicked before the recording has ended.
    const { stop } = MediaRecorder.prototype;
    MediaRecorder.prototype.stop = function stopLate() {
      setTimeout(() => stop.call(this), 1500);
    };
  });
  await panel.getByRole('button', { name: '停止录音' }).click();
  // `force` skips the checks for whether the button can be clicked, so the click comes at once
  // even if something lies over it.
  await panel.getByRole('button', { name: '关闭' }).click({ force: true });
  await expect(panel).toBeHidden();

  // The clip's audio element is not in the DOM, so intercept `play` to reach it.
  const sound = page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const play = HTMLMediaElement.prototype.play;
        // The listener is added when playback starts, and the promise resolves with the clip's
        // length once it has played to its end. The evaluation is therefore awaited only after the
        // button was clicked.
        HTMLMediaElement.prototype.play = function playAndTell() {
          this.addEventListener('ended', () => resolve(this.duration));
          return play.call(this);
        };
      }),
  );
  // The recording is stopped some time after the display reaches two seconds, so its label may say
  // 2 or 3.
  await page
    .getByRole('button', { name: /^播放语音 [23]"$/ })
    .first()
    .click();
  await expect(page.getByRole('button', { name: /^停止语音/ })).toHaveCount(1);
  expect(await sound).toBeGreaterThan(1.5);
  await expect(page.getByRole('button', { name: /^停止语音/ })).toHaveCount(0);
});

test('resources open in their viewers, count their plays and can be made favourites', async ({ gallery, page }) => {
  const account = page.waitForResponse(/GetBvUserInfoBySSK/);
  await gallery.open('resources');
  await account;
  // Several screens can have a back button, and the last one in the DOM is taken. The locator is
  // evaluated anew at each use, so it follows the viewer that is open.
  const back = page.getByRole('button', { name: '返回' }).last();
  const row = page.getByRole('button', { name: /^二次函数的图象/ });
  await expect(row).toContainText('7次');
  await row.click();
  await plays(page, 'video');
  await page.getByRole('button', { name: '收藏', exact: true }).last().click();
  await expect(page.getByText('收藏成功')).toBeVisible();
  await back.click();
  await expect(row).toContainText('8次');
  await expect(page.getByRole('button', { name: '取消收藏' }).first()).toBeVisible();

  const video = page.locator('video');
  // Both clicks must open one viewer and count as one play, which is why the row later shows 9 and
  // not 10.
  await row.dblclick({ delay: 40 });
  await expect(video).toHaveCount(1);
  await video.evaluate((element: HTMLVideoElement) => {
    // Jumps to second 8 and reports an error as soon as the jump is done, as if the video broke
    // off there.
    element.currentTime = 8;
    element.addEventListener('seeked', () => element.dispatchEvent(new Event('error')), { once: true });
  });
  await page.getByRole('button', { name: '视频无法播放，点击重试' }).click();
  // A retry that began from the start would be well below 8, so this shows that playback resumes
  // where it stopped.
  await expect.poll(() => video.evaluate((element: HTMLVideoElement) => element.currentTime)).toBeGreaterThan(8);
  await back.click();
  await expect(video).toHaveCount(0);
  await expect(row).toContainText('9次');

  // Only the first request fails, so 重新加载 brings up the course.
  await gallery.disturb({ route: 'repositories/TrevinCourse/getCourseWeikes', httpStatus: 500, times: 1 });
  await page.getByText('名师讲二次函数').click();
  await page.getByRole('button', { name: '重新加载' }).click();
  await page.getByRole('button', { name: '第2讲' }).click();
  await page.getByRole('button', { name: '配方法求顶点坐标' }).click();
  await expect(page.getByRole('heading', { name: '配方法求顶点坐标' })).toBeVisible();
  await plays(page, 'video');
});

test('the back key closes a photo, and a signature is cropped to its strokes', async ({ gallery, page }) => {
  await gallery.open();
  await page.getByRole('button', { name: 'photos' }).click();
  await page.locator('.grid img').nth(2).click();
  await expect(page.getByText('3 / 4')).toBeVisible();
  // The first step back closes only the photo, and the second one leaves the page.
  await page.goBack();
  await expect(page.getByText('3 / 4')).toBeHidden();
  await page.goBack();
  await page.getByRole('button', { name: 'drawing' }).click();

  await page.getByRole('button', { name: '家长签名' }).click();
  const sheet = page.getByRole('dialog', { name: '签名' });
  // A stroke that ends outside the sheet must not close it.
  await drag(page, sheet.locator('canvas'), 100, -290);
  await sheet.getByRole('button', { name: '重写' }).click();
  // The sheet is empty after 重写, so submitting must ask for a signature and keep the sheet open
  // for the next stroke.
  await sheet.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText('请先签名')).toBeVisible();
  await drag(page, sheet.locator('canvas'), 100, 50);
  await sheet.getByRole('button', { name: '提交' }).click();
  const size = await page
    .locator('.result')
    .evaluate((image: HTMLImageElement) => [image.naturalWidth, image.naturalHeight]);
  // The stroke spans about 100 by 50 pixels. The bounds leave room for line width and margins, but
  // not for much empty canvas around it.
  expect(size[0]).toBeGreaterThan(60);
  expect(size[0]).toBeLessThan(120);
  expect(size[1]).toBeLessThan(80);
});

test('pinching zooms the drawing board without drawing on it', async ({ gallery, page }) => {
  await gallery.open('drawing');
  await page.getByRole('button', { name: '手写答案' }).click();
  const surface = page.locator('canvas');
  await untilStill(surface);
  // Sends pointer events directly, because Playwright's mouse is a single pointer. The pressed
  // button is 1 while a finger is down or moving and 0 when it lifts.
  const finger = (pointerId: number, type: string, x: number, y: number) =>
    surface.dispatchEvent(`pointer${type}`, {
      pointerId,
      isPrimary: pointerId === 1,
      buttons: Number(type !== 'up'),
      clientX: x,
      clientY: y,
    });
  // One finger starts a short stroke before the second lands. Their distance then grows from 100
  // to 200 pixels, which doubles the zoom, and the first finger moves on after the second has
  // lifted. None of this may leave a line.
  await finger(1, 'down', 100, 600);
  await finger(1, 'move', 110, 610);
  await finger(2, 'down', 210, 610);
  await finger(2, 'move', 310, 610);
  await finger(2, 'up', 310, 610);
  await finger(1, 'move', 150, 650);
  await finger(1, 'up', 150, 650);
  await page.mouse.move(100, 300);
  await page.mouse.down();
  // The stroke is 140 by 90 pixels on the screen, so at double zoom it is about 70 by 45 on the
  // board, within the limits checked below. Without the zoom it would be too wide, and leftover
  // lines from the pinch would enlarge the image.
  await page.mouse.move(240, 390, { steps: 8 });
  await page.mouse.up();
  await page.getByRole('button', { name: '确定' }).click();
  const size = await page
    .locator('.result')
    .evaluate((image: HTMLImageElement) => [image.naturalWidth, image.naturalHeight]);
  expect(size[0]).toBeGreaterThan(55);
  expect(size[0]).toBeLessThan(75);
  expect(size[1]).toBeLessThan(55);
});

test('marks on a photo are saved where they were drawn, although the keyboard closes and the phone is turned', async ({
  gallery,
  page,
}) => {
  await gallery.open('drawing');
  // The low viewport imitates a phone whose keyboard is open while the board is being set up.
  await resize(page, 390, 400);
  // If the photo fails to load, the board tries once more by itself.
  await page.route('**/answer-1.jpg', (route) => route.abort(), { times: 1 });
  await page.getByRole('button', { name: '批注图片' }).click();
  const photo = page.locator('.area .picture');
  // The board sets the canvas's width once the photo has loaded, so this also waits for the second
  // try.
  await expect(page.locator('canvas')).toHaveAttribute('style', /width/);
  await untilStill(page.locator('canvas'));

  /** Taps the photo as it is shown. `share` is the distance from its top left corner, as a part of its width and height. */
  async function mark(share: number) {
    const { x, y } = await photo.evaluate((image: HTMLImageElement, part) => {
      const { left, top, width, height } = image.getBoundingClientRect();
      // The photo is fitted into its box and centred, so the box may have empty bands. A 1000 by
      // 500 photo in a 390 by 600 box is scaled by 0.39 to 390 by 195. A share of 0.1 then lies 39
      // pixels from the left and 222 from the top of the box.
      const fit = Math.min(width / image.naturalWidth, height / image.naturalHeight);
      return {
        x: left + width / 2 + (part - 0.5) * image.naturalWidth * fit,
        y: top + height / 2 + (part - 0.5) * image.naturalHeight * fit,
      };
    }, share);
    await page.mouse.click(x, y);
  }
  await resize(page, 390, 844);
  await mark(0.1);
  // The second mark is made in landscape, so both marks must be stored relative to the photo and
  // not to the screen.
  await resize(page, 844, 390);
  await mark(0.8);
  await page.getByRole('button', { name: '确定' }).click();

  const colours = await page.locator('.result').evaluate(async (image: HTMLImageElement) => {
    // Drawing an image that is not decoded yet could leave the canvas blank.
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!;
    context.drawImage(image, 0, 0);
    // Reads one pixel at each of the two marked places, using the same shares as `mark`.
    return [0.1, 0.8].map((share) => context.getImageData(share * width, share * height, 1, 1).data.join());
  });
  // Both must be opaque red, the colour of the pen. A mark that had shifted would leave the
  // photo's own colour there.
  expect(colours).toEqual(['255,0,0,255', '255,0,0,255']);
});
