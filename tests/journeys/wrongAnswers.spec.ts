/*
 * Follows pupils through wrong questions and practice in two sub-apps: recording why an answer was
 * wrong, practising similar exercises, and reading a practice report. Each test signs in itself,
 * waits until the start screen has opened, and then changes the part of the address after the # to
 * reach its screen. Besides the screens themselves, the tests check how they are stacked, by going
 * back and looking at what appears.
 */
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test('a pupil records why an answer was wrong, opens the next one, and returns to the list in one step', async ({
  app,
  page,
}) => {
  await app.openSubApp('dremo');
  await signInPupil(page, 'chenyuhang');
  await page.waitForURL(/main\/home/);
  // Keeps everything before the # and replaces only the route, so the sub-app's own address need
  // not be known here.
  await page.goto(`${page.url().split('#')[0]}#/main/incorrectExer`);
  await page.getByRole('radio', { name: '数学' }).click();
  await page.getByRole('button', { name: /斜边上的高/ }).click();

  // Saving without a chosen reason must be refused with a hint, so this tap comes before any
  // checkbox is ticked.
  await page.getByRole('button', { name: '保存' }).click();
  await expect(page.getByText('请选择错题分析！')).toBeVisible();
  await page.getByRole('checkbox', { name: '计算错误' }).click();
  // Makes one submission fail with a message. The next tap on 保存 goes through, and the checkbox is
  // not ticked again in between, so the choice must outlast the failure.
  await app.disturb({ route: 'selvo/study/submitAnalysis', times: 1, reply: { status: 1, msg: '系统繁忙' } });
  await page.getByRole('button', { name: '保存' }).click();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await page.getByRole('button', { name: '保存' }).click();
  await page.getByRole('button', { name: '复习下一错题' }).click();
  await expect(page.getByRole('button', { name: '保存' })).toBeVisible();

  // One step back must skip the first question and land on the list, although two questions were
  // opened. The recorded question must be gone from that list.
  await page.goBack();
  await expect(page.getByRole('tab', { name: '已复习（4）' })).toBeVisible();
  await expect(page.getByRole('button', { name: /斜边上的高/ })).toHaveCount(0);
});

test('a pupil practises exercises similar to a wrong question', async ({ app, page }) => {
  await app.openSubApp('svapp');
  await page.getByRole('button', { name: '登录' }).click();
  await signInPupil(page, 'chenyuhang');
  await page.waitForURL(/tabs/);
  await page.goto(`${page.url().split('#')[0]}#/incorrectExer`);
  await page.getByRole('button', { name: /是无理数的有/ }).click();
  await page.getByRole('checkbox', { name: '计算错误' }).click();
  await page.getByRole('button', { name: '保存' }).click();
  await page.getByRole('button', { name: '类似题练习' }).click();
  await page.getByRole('button', { name: 'C √2' }).click();
  await page.getByRole('button', { name: '提交答案' }).click();
  await page.getByRole('button', { name: '下一题' }).click();
  // The heading moves to 2/3 only after the answer has been submitted and 下一题 tapped.
  await expect(page.getByRole('heading', { name: '类似题（2/3）' })).toBeVisible();
});

test("a pupil opens a knowledge point's practice report, views an answer in it, and starts a new practice", async ({
  app,
  page,
}) => {
  await app.openSubApp('dremo');
  await signInPupil(page, 'chenyuhang');
  await page.waitForURL(/main\/home/);
  await page.goto(`${page.url().split('#')[0]}#/main/checkPoint`);
  await page.getByRole('button', { name: /^三角形/ }).click();
  await page.getByRole('button', { name: /三角形的边概念理解/ }).click();
  await page
    .getByRole('button', { name: /\d月\d+日/ })
    .first()
    .click();
  await page.getByRole('button', { name: '第5题 错误' }).click();
  await expect(page.getByRole('heading', { name: '考点强化（5/5）' })).toBeVisible();
  // Leaves the viewed answer for the report, where 再练一次 is offered. The new practice starts at
  // 1/5, whereas the viewed answer was 5/5.
  await page.goBack();
  await page.getByRole('button', { name: '再练一次' }).click();
  await expect(page.getByRole('heading', { name: '考点强化（1/5）' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: '考点强化记录' })).toBeVisible();
  // The new practice was left without an answer, and the records must list it as still in
  // progress.
  await expect(page.getByText('正在进行的练习')).toBeVisible();
});
