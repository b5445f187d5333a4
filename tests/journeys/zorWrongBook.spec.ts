import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test('a pupil tells why a question went wrong, practises similar ones and comes back to it', async ({ app, page }) => {
  await app.openSubApp('zor');
  await signInPupil(page, 'chenyuhang');
  await page.getByRole('button', { name: '错题本' }).click();
  await page.getByRole('button', { name: '数学' }).click();
  const first = page.getByRole('button', { name: /单选题/ }).first();
  await first.click();
  await page.getByRole('button', { name: '错因分析' }).click();
  await page.getByRole('checkbox', { name: '知识错误' }).click();
  await page.getByRole('button', { name: '保存' }).click();

  await page.getByRole('button', { name: '类似题练习' }).click();
  const end = page.getByRole('button', { name: '完成练习' });
  const next = page.getByRole('button', { name: '下一题' }).last();
  for (let question = 1; question <= 3; question++) {
    await page.getByRole('heading', { name: new RegExp(`（${question}/`) }).waitFor();
    const option = page.getByRole('button', { name: /^A / }).filter({ visible: true }).last();
    if (await option.isVisible()) {
      await option.click();
      await page.getByRole('button', { name: '提交答案' }).click();
      await expect(page.getByText('参考答案').last()).toBeVisible();
    }
    if (await end.isVisible()) break;
    await next.click();
  }
  await end.click();
  await expect(page.getByRole('heading', { name: '错题详情' })).toBeVisible();
  await expect(page.getByText('知识错误')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).first().click();
  await expect(page.getByRole('button', { name: /未复习/ })).toBeVisible();
});
