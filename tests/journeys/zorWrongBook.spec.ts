/*
 * Follows a question through the wrong-question book: the pupil saves a cause, answers a similar
 * question and comes back. The last steps check that the cause is still shown and that the
 * question is now listed under 已复习.
 */
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test('a pupil records why a question went wrong, practises a similar one and returns to it', async ({ app, page }) => {
  // More than one page can match, so take the last. It is looked up at each use, here only after
  // the practice has opened.
  const question = page.locator('.page:not([inert])').last();
  await app.openSubApp('zor');
  await signInPupil(page, 'chenyuhang');
  await page.getByRole('button', { name: '错题本' }).click();
  await page.getByRole('button', { name: /^物理 \d/ }).click();
  await page.getByRole('button', { name: /铅笔的长度/ }).click();
  await page.getByRole('button', { name: '错因分析' }).click();
  await page.getByRole('checkbox', { name: '审题错误' }).click();
  await page.getByRole('button', { name: '保存' }).click();

  await page.getByRole('button', { name: '类似题练习' }).click();
  await question.getByRole('button', { name: 'A 水中倒影' }).click();
  // Without `exact`, the name would also match longer button names that contain 提交.
  await page.getByRole('button', { name: '提交', exact: true }).click();
  await expect(question.getByText('参考答案')).toBeVisible();
  await page.getByRole('button', { name: '完成练习' }).click();
  await expect(page.getByText('审题错误')).toBeVisible();
  await expect(page.getByRole('button', { name: '1. 下列现象属于光的折射的是' })).toBeVisible();

  await page.getByRole('button', { name: '返回' }).first().click();
  await page.getByRole('button', { name: /^已复习/ }).click();
  await expect(page.getByRole('button', { name: /铅笔的长度/ })).toBeVisible();
});
