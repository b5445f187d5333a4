/*
 * Walks a teacher from the exam list to the question with the lowest score, and checks that a
 * pupil's wrong answer is listed there. Opening a question without a class chosen must be turned
 * down first.
 */
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test("a teacher opens an exam's lowest-scoring question and sees each student's answer", async ({ app, page }) => {
  // Screens left behind may stay in the page as inert, so taps are limited to the active one.
  const screen = page.locator('main:not([inert])');
  const tap = (name: string | RegExp) => screen.getByRole('button', { name }).first().click();
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');
  await tap('考试');
  await tap(/八年级第一次月考/);
  await tap(/平均分/);

  // Individual answers are available only once a class is selected.
  await tap('题目得分率');
  await screen.getByRole('row', { name: /^第1题/ }).click();
  await expect(page.getByText('请按班级查看')).toBeVisible();
  await tap('返回');
  await tap('班级');
  await page.getByRole('dialog').getByRole('button', { name: '八年级（3）班' }).click();
  await tap('题目得分率');

  // The first tap sorts the best question to the top, the second the worst.
  for (const first of [/^第1题/, /^第2题/]) {
    await tap('得分率');
    // Row 0 is the header, so row 1 is the first question.
    await expect(screen.getByRole('row').nth(1)).toHaveAccessibleName(first);
  }
  await screen.getByRole('row').nth(1).click();
  await expect(screen.getByRole('heading', { name: '第2题，共10题' })).toBeVisible();
  const failed = screen.locator('.page:not([inert]) section').filter({ hasText: '被评为0分的人' });
  await expect(failed).toContainText('孙泽宇：xiao');
});
