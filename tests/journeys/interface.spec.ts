import type { Locator, Page } from '@playwright/test';
import { expect, test, type Gallery } from './app';

/** The components that ask the classroom platform can do so once the sample child's account is there. */
async function openQuestions(gallery: Gallery) {
  await gallery.agree();
  const account = gallery.page.waitForResponse(/GetBvUserInfoBySSK/);
  await gallery.open('questions');
  await account;
}

/** Drags with the mouse, as in a desktop browser. */
async function drag(page: Page, from: Locator, x: number, y: number) {
  const box = (await from.boundingBox())!;
  const [left, top] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(left, top);
  await page.mouse.down();
  await page.mouse.move(left + x, top + y, { steps: 6 });
  await page.mouse.up();
}

test('a shared paper is read by swiping, round its end and past a failure', async ({ gallery, page }) => {
  await openQuestions(gallery);
  await page.getByText('试卷', { exact: true }).click();
  await page.getByRole('button', { name: '1', exact: true }).click();
  const first = page.getByText('已知二次函数');
  await expect(first).toBeInViewport();

  await gallery.disturb({ route: 'dsapi/resource/exerciseDetail', httpStatus: 500, times: 1 });
  await drag(page, first, 200, 0);
  const last = page.getByText('下列现象属于物理变化的有');
  await expect(last).toBeInViewport();

  await drag(page, last, 200, 0);
  const again = page.getByRole('button', { name: '加载失败' });
  await expect(again).toBeInViewport();
  await again.click();
  await expect(page.getByText('Tom got up late')).toBeInViewport();
});

test('an exercise with several items shares the screen, and its markup does no harm', async ({ gallery, page }) => {
  const question = [{ text: '<i>略</i>' }];
  await gallery.disturb({
    route: 'dsapi/resource/exerciseDetail',
    times: 1,
    reply: {
      status: 0,
      data: {
        id: 9101,
        type: '4',
        text: '<p style="color: red">题干</p><img src="/img/icon.svg" style="width: 900px" onload="document.title = 1"><iframe src="/"></iframe>',
        item: [{ type: '3', text: '第一问', question }, { type: '3', text: '第二问', question }],
      },
    },
  });
  await openQuestions(gallery);
  await page.getByText('一道题').click();
  const stem = page.getByText('题干');
  await expect(stem).toHaveAttribute('style', 'color: red');
  const picture = page.locator('.rich img');
  expect(await picture.evaluate((image) => image.outerHTML)).toBe('<img src="/img/icon.svg">');
  await expect(page.locator('iframe')).toHaveCount(0);

  await drag(page, page.getByText('第一问'), -200, 0);
  await expect(page.getByText('第二问')).toBeInViewport();
  const divider = page.getByRole('separator');
  const before = (await divider.boundingBox())!.y;
  await drag(page, divider, 40, -150);
  expect(before - (await divider.boundingBox())!.y).toBeCloseTo(150, -1);
  await expect(page.getByText('第二问')).toBeInViewport();
});
