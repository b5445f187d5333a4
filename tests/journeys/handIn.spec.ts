/*
 * Hands in class tests and checks both the request and the screen that follows, including when the
 * page reloads, the result screen can't load or the reply is lost. Each test opens a paper,
 * answers its first question, returns to the question list and submits from there. Failures are
 * produced by intercepting requests in the browser, so the server may have accepted a hand-in that
 * the page believes has failed.
 */
import type { Page, Request } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

/** Finds a button on the top screen. Covered screens stay in the DOM, but are inert. */
const button = (page: Page, name: string | RegExp) => page.locator('main:not([inert])').getByRole('button', { name });
/**
 * Searches the whole page, unlike `button`, because a dialog may lie outside the top screen. The
 * last match is taken, and `exact` rules out longer names.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click();

/**
 * Starts and ends at the question list. The pause lets the choice take effect before the screen is
 * left.
 */
async function answerFirst(page: Page) {
  await button(page, /^第1题/).click();
  await page.locator('.page:not([inert])').getByRole('button', { name: /^B/ }).first().click();
  await page.waitForTimeout(600);
  await button(page, '返回').click();
}

/**
 * Reads the JSON in the form field `data`. It throws if the request has no body or no such field.
 */
const dataOf = (request: Request) => JSON.parse(new URLSearchParams(request.postData()!).get('data')!);

test('a class test is handed in with its id after a page reload', async ({ app, page }) => {
  await app.open('/main/correctRecord');
  await button(page, /^第十五章/).click();
  await answerFirst(page);
  await page.reload();
  const handedIn = page.waitForRequest(/submitExam2/);
  await tap(page, '提交');
  await tap(page, '确定');
  // `method` must be the string '0' here, whereas the pupil's route below expects the number 0;
  // the comparison doesn't convert between them.
  expect(dataOf(await handedIn)).toMatchObject({ sceneID: 2, method: '0', scanExamID: expect.any(Number) });
  await expect(page).toHaveURL(/testResults/);
});

test('the user can leave a handed-in test even if its result screen fails to load', async ({ app, page }) => {
  await app.open('/main/correctRecord');
  await button(page, /^第十五章/).click();
  await answerFirst(page);
  await page.route(/ResultScreen/, (route) => route.abort());
  await tap(page, '提交');
  await tap(page, '确定');
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
  await expect(page).toHaveURL(/stuHomeworkAnswer/);
  await button(page, '返回').click();
  await expect(page).toHaveURL(/correctRecord/);
  // With the result screen loadable again, opening the same test leads to its result, which proves
  // that the hand-in itself went through.
  await page.unroute(/ResultScreen/);
  await button(page, /^第十五章/).click();
  await expect(page).toHaveURL(/testResults/);
});

test('answers that the teacher withholds stay hidden when the reply to the hand-in is lost', async ({ app, page }) => {
  // Make the list report the test's answers as withheld.
  await page.route(/stuScanExam\/list/, async (route) => {
    const response = await route.fetch();
    await route.fulfill({
      response,
      body: (await response.text()).replaceAll('"openAnswerType":0', '"openAnswerType":1'),
    });
  });
  await app.open('/main/correctRecord');
  await button(page, '选择类型').click();
  await page.getByRole('button', { name: '在线测试' }).last().click();
  await button(page, /^测量与误差/).click();
  await answerFirst(page);
  await page.route(
    /submitExam2/,
    async (route) => {
      // The server receives and processes the hand-in, and only its reply is dropped. `times: 1`
      // lets later requests through.
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await tap(page, '提交');
  await tap(page, '确定');
  await expect(page.getByText('已提交请耐心等待公布答案')).toBeVisible();
  await expect(page).toHaveURL(/correctRecord/);
});

test.describe('a pupil', () => {
  test.use({ signedInAs: 'nobody' });

  test('hands in a class test through the class test route, even after a page reload', async ({ app, page }) => {
    await app.openSubApp('zor');
    await signInPupil(page, 'chenyuhang');
    await button(page, '班测').click();
    await button(page, /^第十五章/).click();
    await answerFirst(page);
    await page.reload();
    const handedIn = page.waitForRequest(/stuScanExam\/submitExam2/);
    await tap(page, '提交');
    await tap(page, '确定');
    // Arrays must match in length, so the request has to contain exactly one exercise with one
    // item and one option: the question that was answered before the reload.
    expect(dataOf(await handedIn)).toMatchObject({
      sceneID: 2,
      method: 0,
      scanExamID: expect.any(Number),
      exam: { exercises: [{ type: 1, items: [{ exerciseItemID: expect.any(Number), option: [expect.any(Number)] }] }] },
    });
    await expect(button(page, '发送给老师')).toBeVisible();
    // The result must also load from its address alone, without the state left by the hand-in.
    await page.reload();
    await expect(button(page, '发送给老师')).toBeVisible();
  });
});
