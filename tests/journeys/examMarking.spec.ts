/*
 * Marks exam papers in a real browser, with attention to which copy a score lands on and whose
 * score counts. Every test starts signed out and reaches the same question through one shared
 * path, then works with copies that arrive one at a time in a carousel. The tests control timing
 * by waiting for particular responses, by letting a second teacher act first, or by replacing one
 * server reply.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';
import { drag } from './gestures';

test.use({ signedInAs: 'nobody' });

/**
 * Expects the sign-in form to be on screen and ends at the marking view of the question in row 2.
 * The caller has to open the sub-app first.
 */
async function openQuestion(page: Page, account: string) {
  await signInPupil(page, account);
  await page.getByRole('button', { name: '考试' }).click();
  await page.getByRole('tab', { name: /正在进行/ }).click();
  await page.getByRole('button', { name: /八年级第二次月考/ }).click();
  await page.getByRole('button', { name: '点击批改' }).click();
  await page.getByRole('row', { name: /^2 王慧等/ }).click();
}

test('two teachers mark an exam at the same time, and the first score wins', async ({ app, page, browser }) => {
  // Triples the timeout, since two teachers sign in and mark one after the other.
  test.slow();
  await app.openSubApp('zor');
  await openQuestion(page, 'lizhiqiang');
  await expect(page.getByRole('heading', { name: /^第1\// })).toBeVisible();
  await page.getByRole('button', { name: '满分5分' }).click();
  await expect(page.getByRole('heading', { name: /^第2\// })).toBeVisible();
  await page.getByRole('button', { name: '异常答案' }).click();
  await expect(page.getByRole('heading', { name: /^第3\// })).toBeVisible();

  // Both teachers see an answer that one of them has set aside.
  const other = await browser.newPage();
  await other.goto(`${app.origin}/module/zor/www/`);
  await openQuestion(other, 'wanghui');
  for (const teacher of [page, other]) await teacher.getByRole('tab', { name: '异常答案 1' }).click();
  await expect(page.getByRole('heading', { name: /考号\d+/ })).toBeVisible();
  // The order matters: the second teacher scores 0 while the first still has the same answer open
  // as unscored. The 5 given below then comes too late, and the first teacher's screen must switch
  // to 0.
  await other.getByRole('button', { name: '0分' }).click();
  await expect(other.getByRole('button', { name: '0分（点击重评）' })).toBeVisible();
  await other.getByRole('button', { name: '返回' }).click();
  await expect(other.getByRole('heading', { name: '批改试卷-语文' })).toBeVisible();

  await page.getByRole('button', { name: '满分5分' }).click();
  await expect(page.getByText('已被其他老师评分')).toBeVisible();
  await expect(page.getByRole('button', { name: '0分（点击重评）' })).toBeVisible();

  await page.getByRole('tab', { name: '我已评' }).click();
  // Only the first copy counts for this teacher. The second was set aside, and the later score for
  // it was refused.
  await expect(page.getByRole('heading', { name: '我已批改 1 份' })).toBeVisible();
});

test('the copy in view is the one that is scored, also if more copies arrive after wrapping around', async ({
  app,
  page,
}) => {
  await app.openSubApp('zor');
  let copies = 0;
  // The counter rises only for matching responses, because `&&` skips it for the others. The
  // listener must exist before the question opens, or early copies would go uncounted.
  const third = page.waitForResponse((response) => response.url().includes('getCorrection') && ++copies === 3);
  await openQuestion(page, 'lizhiqiang');
  await third;
  const active = page.locator('.carousel .page:not([inert])');
  for (const title of [/^第2\//, /^第3\//]) {
    await drag(page, active, -190, 0);
    await expect(page.getByRole('heading', { name: title })).toBeVisible();
  }
  // Scoring the third copy makes a fourth arrive. Its body has to be complete before the checks,
  // which then cover the case where the carousel grows after it has wrapped around to the first
  // copy.
  const fourth = page.waitForResponse(/getCorrection/);
  await page.getByRole('button', { name: '满分5分' }).click();
  await (await fourth).finished();
  await expect(page.getByRole('heading', { name: /^第1\// })).toBeVisible();
  // The heading could be right while the carousel shows another copy, so the active one must also
  // fill the view. The ratio leaves room for rounding.
  await expect(active).toBeInViewport({ ratio: 0.99 });
  // Dragging right from the first copy wraps to the last, which is now the fourth instead of the
  // third.
  await drag(page, active, 190, 0);
  await expect(page.getByRole('heading', { name: /^第4\// })).toBeVisible();
  await expect(active).toBeInViewport({ ratio: 0.99 });
});

test('the back key closes a notice and a sheet, and nothing below them', async ({ app, page }) => {
  const reply = { status: 412, msg: '密码错误次数过多' };
  // Only one sign-in gets this reply, so the one inside `openQuestion` below succeeds.
  await app.disturb({ route: 'tsapi/user/signin', times: 1, reply });
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');
  const notice = page.getByRole('alertdialog').filter({ hasText: reply.msg });
  await expect(notice).toBeVisible();
  await page.goBack();
  await expect(notice).toHaveCount(0);
  await openQuestion(page, 'lizhiqiang');

  await page.getByRole('button', { name: '参考答案' }).click();
  const sheet = page.locator('.overlay.sheet');
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(sheet).toHaveCount(0);
  // An enabled score button shows that going back closed only the sheet and left the question
  // open.
  await expect(page.getByRole('button', { name: '满分5分' })).toBeEnabled();
});
