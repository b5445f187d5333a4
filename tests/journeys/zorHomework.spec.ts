/*
 * Plays one homework from both sides in the `zor` sub-app. A pupil answers two questions, hands
 * the paper in and marks the first answer, then a parent on a second page looks at the result. The
 * steps build on each other through the server's state: the parent can see 3分 only because the
 * pupil gave that mark before.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

/** The top screen. Covered screens stay in the DOM, but are inert. */
const screen = (page: Page) => page.locator('main:not([inert])');
const button = (page: Page, name: string | RegExp) => screen(page).getByRole('button', { name });

test('a pupil hands in homework, continued after leaving it, only once although the reply is lost, and the parent reads it', async ({
  app,
  page,
  browser,
  storageOf,
}) => {
  test.slow();
  await app.openSubApp('zor');
  await signInPupil(page, 'chenshihan');
  await button(page, '作业').click();
  await button(page, /基本不等式 提高练习/).click();
  await button(page, /试卷/).click();
  // A locator is resolved anew at each use, so after 下一题 the same `question` points to the
  // question that is then active.
  const question = page.locator('.page:not([inert])');
  async function write(text: string) {
    await question.getByRole('button', { name: '文字' }).click();
    await page.getByRole('textbox').fill(text);
    await page.getByRole('button', { name: '确定' }).click();
  }
  await button(page, /^第1题/).click();
  await write('x = 2');
  await button(page, '保存').click();
  await expect(page.getByText('保存成功')).toBeVisible();
  // What is answered after the first save, and then left, is still there when the paper is opened again.
  await button(page, '下一题').click();
  await write('y = 3');
  await button(page, '返回').click();
  await button(page, '返回').click();
  await button(page, /试卷/).click();
  await button(page, /^第2题/).click();
  await expect(question.getByText('y = 3')).toBeVisible();
  await button(page, '返回').click();
  await button(page, /^第1题/).click();
  // Start waiting before the click, or the event could be missed. Awaiting it here would hang,
  // because only the click opens the chooser.
  const chooser = page.waitForEvent('filechooser');
  await question.getByRole('button', { name: '相册' }).click();
  await (await chooser).setFiles('sample-platform/files/answer-1.jpg');
  await page.getByRole('button', { name: '完成' }).click();
  await button(page, '返回').click();

  let posts = 0;
  // The server receives the answers, but the reply is lost.
  await page.route(/sjob\/submitExam2/, async (route) => {
    posts++;
    // `fetch` delivers the request to the server, and `abort` then makes it fail in the page. The
    // app must therefore find out that the paper has arrived, as a second post would raise `posts`
    // to 2.
    await route.fetch();
    await route.abort();
  });
  await button(page, '提交').click();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(screen(page).getByText('交卷时间')).toBeVisible();
  expect(posts).toBe(1);
  await button(page, '第1题 待评').click();
  await button(page, /打分/).first().click();
  await page.getByRole('dialog').getByText('3', { exact: true }).click();
  await page.getByRole('button', { name: '打分', exact: true }).click();
  await expect(screen(page).getByText('自评分3分')).toBeVisible();

  // `browser.newPage` creates a separate context, so the parent's sign-in doesn't replace the
  // pupil's session.
  const parent = await browser.newPage({ storageState: await storageOf('nobody') });
  await parent.goto(page.url().split('#')[0]!);
  await signInPupil(parent, '13800138000');
  await button(parent, /^孩子/).click();
  await parent.getByRole('dialog').getByText('陈诗涵').click();
  await button(parent, '今日作业').click();
  await button(parent, /牛顿第二定律练习/).click();
  await button(parent, /试卷/).click();
  await expect(parent.getByText('该作业未完成，无法查看作业结果!')).toBeVisible();
  await button(parent, '返回').click();
  await button(parent, /基本不等式 提高练习/).click();
  await expect(button(parent, /试卷 ?3分/)).toBeVisible();
  // Check for absence only once the score is visible, because a screen still loading has no such
  // button either.
  await expect(button(parent, '作答')).toHaveCount(0);
  await button(parent, /试卷/).click();
  await button(parent, /^第1题/).click();
  await expect(screen(parent).getByText('陈诗涵的答案').first()).toBeVisible();
  const photo = screen(parent).locator('img[src*="/uploads/"]').first();
  // `naturalWidth` stays 0 until the image has loaded, so this proves that the uploaded photo can
  // be fetched, not just that its element exists.
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await expect(button(parent, /打分/)).toHaveCount(0);
  await parent.close();
});
