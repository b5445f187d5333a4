import { expect, test } from './app';
import { putIntoPhone } from './phone';

test('a parent prints a booklet of wrong questions', async ({ app, page }) => {
  // Rendering the PDF is slow on a busy machine.
  test.slow();
  await putIntoPhone(page, "{ 'SharePlugin.share': (_text, _title, file) => { window.sharedFile = file; } }");
  await app.open('/main/wrongQuestion');
  await page.getByRole('button', { name: '数学' }).click();
  await page.getByRole('button', { name: '打印错题本' }).click();
  const questions = page.getByRole('button', { name: /错题次数/ });
  await questions.nth(0).click();
  await page.getByRole('button', { name: '未复习' }).click();
  // The first choice was made before switching to 未复习 and must still count, so the button shows
  // 2题.
  await questions.nth(2).click();
  await page.getByRole('button', { name: '打印错题本（2题）' }).click();
  await page.getByRole('button', { name: '打印练习本' }).click();
  await expect(page.getByText('题数：2题')).toBeVisible();
  await expect(page.locator('canvas').first()).toBeVisible({ timeout: 40_000 });

  await page.getByRole('button', { name: '打印', exact: true }).click();
  // Until a file is shared, the empty string fails the pattern and the wait goes on.
  await page.waitForFunction(() =>
    /陈宇航数学练习本\d{8}\.pdf$/.test((window as { sharedFile?: string }).sharedFile ?? ''),
  );
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: '打印错题本（2题）' })).toBeVisible();
});
