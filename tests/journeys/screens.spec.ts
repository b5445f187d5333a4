/*
 * Checks keyboard focus between screens, and the layout of a tablet when it is turned. The tablet
 * tests start in portrait at 800 × 1280 and rotate by swapping the two sides. They measure
 * elements on the page and poll after the rotation, because the layout may need a moment to
 * follow.
 */
import { expect, test } from './app';

test('the focus moves to an opened screen, and returns on going back', async ({ app, page }) => {
  await app.open('/main/home');
  const tile = page.getByRole('button', { name: '错题本' });
  await tile.click();
  await expect(page.getByRole('heading', { name: '错题本' })).toBeFocused();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(tile).toBeFocused();
});

test.describe('a tablet', () => {
  test.use({ viewport: { width: 800, height: 1280 }, isMobile: true, hasTouch: true });

  test('shows questions beside their answers in landscape', async ({ app, page }) => {
    await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
    await page.getByRole('button', { name: '第1题 未答' }).click();
    const stem = page.getByText('用乘法公式计算').first();
    const write = page.getByRole('button', { name: '文字' }).first();
    // True when the button starts right of x = 300 and its top is less than 40 pixels below that
    // of the question. With the question at y = 100, a button at 130 counts as beside it, and one
    // at 200 as below.
    const isBeside = async () =>
      (await write.boundingBox())!.x > 300 && (await stem.boundingBox())!.y + 40 > (await write.boundingBox())!.y;
    // `boundingBox` gives null for an element that is not visible, so the button must be there
    // before `isBeside` reads it.
    await expect(write).toBeVisible();
    expect(await isBeside()).toBe(false);
    await page.setViewportSize({ width: 1280, height: 800 });
    await expect.poll(isBeside).toBe(true);
    // In landscape the page is scaled up, so that text is as large as in portrait.
    expect(await page.evaluate(() => innerWidth)).toBeLessThan(760);
  });

  test('fits swipe pages to the new width after a rotation, also with reduced motion', async ({ app, page }) => {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    await app.open('/main/messageList');
    const width = () => page.getByRole('tabpanel').evaluate((panel) => panel.clientWidth);
    await expect.poll(width).toBe(460);
    await page.setViewportSize({ width: 1280, height: 800 });
    // The scale is the same in both positions: 800 / 460 and 1280 / 736 are each about 1.74.
    await expect.poll(width).toBe(736);
  });
});
