/*
 * Answers exercises on Pluvo's practice screen, by taps and in writing, up to the report.
 * `practise` takes a short way there: it signs in through the page, reads the session key from
 * that reply, begins the unit's test with a direct request, and puts the resulting id and the
 * chosen exercises into the screen's address. The tests then work on whichever exercise is in
 * front, which `onScreen` finds.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test, type App } from './app';

test.use({ signedInAs: 'nobody' });

/** Signs a pupil in to Pluvo, begins a unit's test, and opens the practice screen with only these exercises. */
async function practise(app: App, page: Page, module: number, exercises: number[]) {
  await app.openSubApp('pluvo');
  // The wait is set up before signing in, because the reply may arrive while `signInPupil` is
  // still running.
  const signedIn = page.waitForResponse(/user\/signin&/);
  await signInPupil(page, 'shenjiahe');
  // The reply is searched as text, which works whether or not its JSON is wrapped in a callback.
  const [, ssk] = /"ssk":"([^"]+)"/.exec(await (await signedIn).text())!;
  await page.waitForURL(/main\/home/);
  const begun = await page.request.get(
    `${app.origin}/course/index.php?r=selvo/task/study&scheduleID=1001&typeID=1&ssk=${ssk}&callback=`,
  );
  // Without an `aeid` in the reply, `exec` returns null and the helper stops here with an error,
  // before it opens a practice that was never begun.
  const aeid = Number(/"aeid":(\d+)/.exec(await begun.text())![1]);
  const data = JSON.stringify({
    examID: aeid,
    aeid,
    tagID: 10011,
    type: 4,
    situation: exercises.map((eid) => ({ eid })),
  });
  // The part before `#` stays the same, so only the route changes. `URLSearchParams` encodes the
  // JSON, whose braces and quotes could not stand in the address as they are.
  await page.goto(
    `${page.url().split('#')[0]}#/main/exercises?${new URLSearchParams({ data, index: '0', module: String(module) })}`,
  );
}

const onScreen = (page: Page) => page.locator('.page:not([inert])');

test('a pupil answers with single taps, answers again after the server rejects an answer, and reaches the report', async ({
  app,
  page,
}) => {
  await practise(app, page, 129, [2101, 2102]);
  await expect(page.getByRole('heading', { name: '诊断练习（1/2）' })).toBeVisible();
  // The reply takes 1,500 ms, but the solution must show within 1,000 ms, so the screen may not
  // wait for the server. The rejection can then arrive when the pupil is already on the second
  // exercise. `times: 1` lets the repeated answer through.
  await app.disturb({ route: 'rvsapi/totalReview/post', times: 1, delay: 1500, reply: { status: 1, msg: '系统繁忙' } });
  await onScreen(page).getByRole('button', { name: 'A {0}' }).click();
  await expect(page.getByText('参考答案B')).toBeVisible({ timeout: 1000 });
  await page.getByRole('button', { name: '下一题' }).click();
  await onScreen(page).getByRole('button', { name: 'A 充分不必要条件' }).click();
  await expect(page.getByText('第1题没有交上，请重新作答（系统繁忙）')).toBeVisible();

  // As the first answer was rejected, asking for the report leads back to exercise 1 of 2. The
  // report opens only after that exercise is answered again.
  await page.getByRole('button', { name: '查看报告' }).click();
  await expect(page.getByRole('heading', { name: '诊断练习（1/2）' })).toBeVisible();
  await onScreen(page).getByRole('button', { name: 'B {0, 1}' }).click();
  await page.getByRole('button', { name: '下一题' }).click();
  await page.getByRole('button', { name: '查看报告' }).click();
  await expect(page).toHaveURL(/reviewDetail\?.*type=4/);
});

test('a pupil resumes a written answer after a page reload, and scores it', async ({ app, page }) => {
  await practise(app, page, 130, [2101, 2107]);
  await onScreen(page).getByRole('button', { name: 'B {0, 1}' }).click();
  await page.getByRole('button', { name: '下一题' }).click();
  await onScreen(page).getByRole('button', { name: '文字' }).click();
  await page.getByRole('textbox').fill('作差法 x1 < x2');
  await page.getByRole('button', { name: '确定' }).click();
  await expect(onScreen(page).getByText('作差法 x1 < x2')).toBeVisible();
  await page.waitForTimeout(300);
  // The answer is confirmed but not yet submitted, so after the reload it has to come from what
  // the page kept by itself, as does the position at exercise 2 of 2.
  await page.reload();

  await expect(page.getByRole('heading', { name: '考点强化（2/2）' })).toBeVisible();
  await expect(onScreen(page).getByText('作差法 x1 < x2')).toBeVisible();
  await page.getByRole('button', { name: '提交答案' }).click();
  // Asking for the report before scoring is tried on purpose: it must bring the reminder to score,
  // and the same button works once the score is submitted.
  await page.getByRole('button', { name: '看报告' }).click();
  await expect(page.getByText('请打分完成自评')).toBeVisible();
  await page.getByRole('checkbox').first().click();
  await page.getByRole('button', { name: '提交评分' }).click();
  await expect(onScreen(page).getByText('自评分')).toBeVisible();
  await page.getByRole('button', { name: '看报告' }).click();
  await expect(page).toHaveURL(/strengthenReport\?.*aeid=7/);
});
