/*
 * Walks from the list of lessons into one review, on to its homework and back again. Each step
 * acts on the screen that is not inert, since covered screens also match.
 */
import { expect, test } from './app';

test('a parent reviews a lesson, opens the homework given in it, and returns', async ({ app, page }) => {
  const screen = page.locator('main:not([inert])');
  await app.open('/main/classReview');
  await screen.getByRole('button', { name: '选择学科' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '语文' }).click();
  await screen
    .getByRole('button', { name: /文言文阅读/ })
    .nth(1)
    .click();
  await expect(screen.getByText(/^下课：/)).toBeVisible();

  await screen.getByRole('button', { name: '目录' }).click();
  await page.getByRole('dialog').getByRole('button', { name: /^作业/ }).click();
  // The button is found through the heading of its section, so the test does not depend on the
  // homework's title.
  await screen
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: '作业' }) })
    .getByRole('button')
    .click();
  await expect(screen.getByRole('button', { name: '家长留言' })).toBeVisible();
  await screen.getByRole('button', { name: '返回' }).click();
  // The lesson's end time shows that going back leads to the review and not to the list.
  await expect(screen.getByText(/^下课：/)).toBeVisible();
});
