/*
 * Follows homework from a pupil's answer to a teacher's score, and checks that no score goes to
 * the wrong student, gets lost or replaces another. Lookups are limited to the top screen, since
 * covered screens keep their buttons in the DOM. The teacher tests share one way in and then watch
 * two things: the name in the active carousel page and the count of graded students. Where a
 * second person or device is needed, it gets its own browser context and its own `App` on the same
 * origin.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { App, expect, test } from './app';
import { drag, resize, untilStill } from './gestures';

/** The top screen. Covered screens stay in the DOM, but are inert. */
const screen = (page: Page) => page.locator('main:not([inert])');
const button = (page: Page, name: string | RegExp) => screen(page).getByRole('button', { name });

/**
 * Signs in and opens the first record whose name starts with `homework`. The text goes into a
 * regular expression unescaped, so it must not contain characters that are special there.
 */
async function openAsTeacher(app: App, page: Page, homework: string) {
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');
  await button(page, '推送记录').click();
  await button(page, new RegExp(`^${homework}`))
    .first()
    .click();
}

test("a teacher scores and comments on a pupil's handed-in answer, and the parent sees both", async ({
  app,
  page,
  browser,
  storageOf,
}) => {
  test.slow();
  // The pupil works in a separate context, which keeps this sign-in apart from the teacher's on
  // `page`.
  const pupil = await browser.newPage({ storageState: await storageOf('nobody') });
  await new App(pupil, app.origin).openSubApp('zor');
  await signInPupil(pupil, 'chenyuhang');
  await button(pupil, '作业').click();
  await button(pupil, /^一次函数的应用/).click();
  await button(pupil, /试卷/).click();
  await button(pupil, /^第1题/).click();
  await drag(pupil, screen(pupil).getByText('关于乙方案'), -190, 0);
  await expect(screen(pupil).getByText('2/3')).toBeVisible();
  // Turns the device to landscape and back. The width changes twice, and the second sub-question
  // must still be the one in view, or the answer would be entered for another.
  await resize(pupil, 844, 390);
  await resize(pupil, 390, 844);
  await expect(screen(pupil).getByRole('group', { name: '小题2' })).toBeInViewport({ ratio: 0.99 });
  await button(pupil, '文字').first().click();
  await pupil.getByRole('textbox').fill('y = 3x + 1');
  await pupil.getByRole('button', { name: '确定' }).click();
  await button(pupil, '返回').click();
  await button(pupil, '提交').click();
  await pupil.getByRole('alertdialog').getByRole('button', { name: '确定' }).click();
  // The id is in the address only once the result screen is open, and it must be read before the
  // page closes. From `aeid=57` the pattern captures "57".
  await pupil.waitForURL(/TestResults\?/);
  const aeid = /aeid=(\d+)/.exec(pupil.url())![1];
  await pupil.close();

  await openAsTeacher(app, page, '一次函数的应用');
  await button(page, /批改（1人待批）/).click();
  await expect(screen(page).getByText('y = 3x + 1')).toBeVisible();
  await button(page, '添加批注').click();
  await page.getByRole('textbox').fill('单位别忘了');
  await page.getByRole('button', { name: '保存' }).click();
  await button(page, '部分得分').click();
  await button(page, '3.5').click();
  await button(page, '返回').click();
  // Waits until the grading screen has been left before the same page moves on to the main app.
  await expect(button(page, /批改/)).toBeVisible();

  await app.open(`/main/testResults?aeid=${aeid}`);
  await button(page, /^第1题/).click();
  await expect(screen(page).getByText('单位别忘了')).toBeVisible();
  await expect(screen(page).getByText('复评分3.5分')).toBeVisible();
});

test('a class is graded with one tap per student, and a student whose score was rejected comes up again', async ({
  app,
  page,
}) => {
  test.slow();
  await openAsTeacher(app, page, '期中复习：综合练习');
  await button(page, /批改（46人待批）/).click();
  // Follows whichever student is active, because the locator is looked up again on each use.
  // `first` is plain text and keeps the original name.
  const name = screen(page).locator('.page:not([inert]) h2');
  const first = await name.textContent();
  // Just one request is rejected. That is the first student's score, as no other has been given
  // yet.
  await app.disturb({ route: 'dsapi/job/teachAppraise', times: 1, reply: { status: 1, msg: '' } });
  for (let graded = 1; graded <= 46; graded++) {
    const present = await name.textContent();
    // Tap twice, to check that a double tap does not also score the next student.
    await button(page, /^满分/).dblclick();
    // After the 46th tap the only student left is the rejected one, so that round is checked after
    // the loop. In the other rounds the name has to change before the next one is read, or the
    // same student would be taken for the next.
    if (graded < 46) await expect(name).not.toHaveText(present!);
    if (graded === 1) await expect(page.getByText(`${first}：复评分失败`)).toBeVisible();
  }
  await expect(name).toHaveText(first!);
  // The loop made 46 taps but only 45 scores were accepted; this one brings the count to 46 / 46.
  await button(page, /^满分/).click();
  await expect(screen(page).getByRole('heading', { name: '已评 46 / 46 位' })).toBeVisible();
  await button(page, '下一题').click();
  await expect(screen(page).getByRole('heading', { name: '已评 0 / 46 位' })).toBeVisible();

  // On a landscape tablet the score buttons are beside the answer.
  await page.setViewportSize({ width: 1280, height: 800 });
  await expect(button(page, /^满分/)).toBeInViewport();
  await expect(button(page, '3.5')).toBeInViewport();
});

test('after wrapping around, the student in view is the one who is scored, also if the keyboard opens', async ({
  app,
  page,
}) => {
  await openAsTeacher(app, page, '期中复习：综合练习');
  await button(page, /批改（46人待批）/).click();
  const name = screen(page).locator('.page:not([inert]) h2');
  const first = (await name.textContent())!;
  // Dragging right from the first student wraps around to the last. Scoring that one must lead
  // back to the first.
  await drag(page, name, 190, 0);
  await expect(name).not.toHaveText(first);
  await button(page, /^满分/).click();
  await expect(name).toHaveText(first);
  await expect(name).toBeInViewport({ ratio: 0.99 });
  // Resizing in the middle of the slide would test another situation, so the carousel has to stand
  // still first. The height of 500 leaves the space that an open keyboard would.
  await untilStill(name);
  await resize(page, 390, 500);
  await expect(name).toBeInViewport({ ratio: 0.99 });
});

test('a score and a comment given on another device are not overwritten', async ({ app, page, browser, storageOf }) => {
  test.slow();
  // This page loads the class before the tablet does anything, so it goes on showing the tablet's
  // students as unscored.
  await openAsTeacher(app, page, '期中复习：综合练习');
  await button(page, /批改（46人待批）/).click();
  const name = screen(page).locator('.page:not([inert]) h2');
  const first = await name.textContent();

  const tablet = await browser.newPage({ storageState: await storageOf('nobody') });
  await openAsTeacher(new App(tablet, app.origin), tablet, '期中复习：综合练习');
  await button(tablet, /批改（46人待批）/).click();
  await button(tablet, '添加批注').click();
  await tablet.getByRole('textbox').fill('写得很清楚');
  await tablet.getByRole('button', { name: '保存' }).click();
  for (const graded of [1, 2, 3]) {
    await button(tablet, /^满分/).click();
    await expect(screen(tablet).getByRole('heading', { name: `已评 ${graded} / 46 位` })).toBeVisible();
    // A second tap in quick succession is not meant to score the next student, so the rounds are
    // spaced out to count as separate taps.
    await tablet.waitForTimeout(300);
  }
  // Closing the page would cut off whatever it is still doing, so the tablet first goes back and
  // waits for the previous screen.
  await button(tablet, '返回').click();
  await expect(button(tablet, /批改/)).toBeVisible();
  await tablet.close();

  await button(page, '添加批注').click();
  await expect(page.getByRole('heading', { name: '添加批注' })).toBeVisible();
  // The tablet's comment must appear here without a reload. The view is then closed without
  // saving, which leaves that comment as it is.
  await expect(page.getByText('写得很清楚').last()).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await button(page, '0分').click();
  await expect(page.getByText(`${first}：已有`)).toBeVisible();
  // The count now includes the tablet's scores for the first and third students. The
  // second student is on screen and still appears unscored.
  await expect(screen(page).getByRole('heading', { name: '已评 2 / 46 位' })).toBeVisible();
  await button(page, '0分').click();
  await expect(screen(page).getByRole('heading', { name: '已评 3 / 46 位' })).toBeVisible();
  // The second student's 0 is refused like the first's, and the count goes from 2 to 3 with the
  // tablet's score. The latest notice must therefore name someone other than the first student.
  await expect(page.getByText('保留原评分').last()).not.toContainText(first!);
});

test('unsent scores survive a page reload, and are sent at the next start, whatever screen it opens', async ({
  app,
  page,
}) => {
  test.slow();
  await openAsTeacher(app, page, '期中复习：综合练习');
  await button(page, /批改（46人待批）/).click();
  await app.disturb({ route: 'dsapi/job/teachAppraiseList', delay: 2000 });
  // Keeps the scores from being confirmed, so all four are still unsent when the page reloads. The
  // 4 in the heading afterwards has to come from what the page kept.
  await app.disturb({ route: 'dsapi/job/teachAppraise', never: true });
  for (const graded of [1, 2, 3, 4]) {
    await button(page, /^满分/).click();
    await expect(screen(page).getByRole('heading', { name: `已评 ${graded} / 46 位` })).toBeVisible();
    await page.waitForTimeout(300);
  }
  await page.reload();
  await expect(screen(page).getByRole('heading', { name: '已评 4 / 46 位' })).toBeVisible();
  await app.openSubApp('zor');
  // The lookahead excludes `teachAppraiseList`, which would otherwise match and pass the test
  // without any score being sent.
  await page.waitForRequest(/teachAppraise(?!List)/);
});
