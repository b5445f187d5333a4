/*
 * Plays two devices that use the same account and checks what happens when both work on the same
 * test or homework. The tests open a second page, `tablet`, let both devices load the same state,
 * and then make the tablet act first, so that `page` goes on with stale data. The outcomes differ:
 * a finished test opens its result, a homework answer is kept unless the user decides otherwise,
 * and a pupil chooses between two answers to one question.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

/** The top screen. Covered screens stay in the DOM, but are inert. */
const screen = (page: Page) => page.locator('main:not([inert])');
const button = (page: Page, name: string | RegExp) => screen(page).getByRole('button', { name });
/**
 * Searches the whole page and not just the top screen, so that buttons in a dialog are found too.
 * Of several buttons with exactly this name, the last one in the DOM is tapped.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click();

async function choose(page: Page, question: number, letter: string) {
  // The 题 after the number keeps question 1 from matching 第10题.
  await button(page, new RegExp(`^第${question}题`)).click();
  await page
    .locator('.page:not([inert])')
    .getByRole('button', { name: new RegExp(`^${letter}`) })
    .first()
    .click();
  await page.waitForTimeout(600);
  await button(page, '返回').click();
}

test('a class test that was handed in on another phone opens its result', async ({ app, page, browser, storageOf }) => {
  test.slow();
  const tablet = await browser.newPage({ storageState: await storageOf('13800138000') });
  // Both lists must be loaded before the tablet hands in. The phone then taps an entry that it
  // still knows as 开始练习.
  for (const one of [page, tablet]) {
    await one.goto(`${app.origin}/#/main/correctRecord`);
    await expect(button(one, /^第十五章/)).toContainText('开始练习');
  }
  await button(tablet, /^第十五章/).click();
  await choose(tablet, 1, 'B');
  await tap(tablet, '提交');
  await tap(tablet, '确定');
  await expect(tablet).toHaveURL(/testResults/);

  await button(page, /^第十五章/).click();
  await expect(page).toHaveURL(/testResults/);
  await expect(page.getByText('这份试卷已经提交过了')).toBeVisible();
  await tablet.close();
});

test('a task that was handed in on another phone is not overwritten without asking', async ({
  app,
  page,
  browser,
  storageOf,
}) => {
  const tablet = await browser.newPage({ storageState: await storageOf('13800138000') });
  for (const [one, text] of [
    [page, '妈妈写的'],
    [tablet, '孩子写的'],
  ] as const) {
    await one.goto(`${app.origin}/#/main/homeworkDetail?assignmentId=503`);
    await button(one, '点击作答').click();
    await one.getByRole('textbox').fill(text);
  }
  await button(tablet, '提交').click();
  await expect(tablet.getByText('提交成功')).toBeVisible();
  // This has to follow the tablet's success message, or it would not be certain which of the two
  // answers arrives second.
  await button(page, '提交').click();
  await tap(page, '别处的答案');
  await expect(screen(page).getByText('孩子写的')).toBeVisible();
  await tablet.close();
});

test.describe('a pupil', () => {
  test.use({ signedInAs: 'nobody' });

  test('answers one homework on two phones, and chooses which answer to keep in a conflict', async ({
    app,
    page,
    browser,
    storageOf,
  }) => {
    test.slow();
    const tablet = await browser.newPage({ storageState: await storageOf('nobody') });
    for (const one of [page, tablet]) {
      await one.goto(`${app.origin}/module/zor/www/`);
      await signInPupil(one, 'chenyuhang');
      await button(one, '作业').click();
      await button(one, /一次函数的应用/).click();
      await button(one, /试卷/).click();
    }
    // Question 5 gets D here and B on the tablet, which is a conflict. Question 6 is answered on
    // the tablet only, so there is nothing to ask about it.
    await choose(page, 5, 'D');
    await choose(tablet, 5, 'B');
    await choose(tablet, 6, 'C');
    await tap(tablet, '下次继续做');
    await expect(tablet.getByText('保存成功')).toBeVisible();

    // Starts listening before the taps, because a request that was sent earlier would be missed.
    const handedIn = page.waitForRequest(/sjob\/submitExam2/);
    await tap(page, '提交');
    await tap(page, '确定');
    await expect(page.getByText('第5题在别处也作答过，保留哪一份答案？')).toBeVisible();
    await tap(page, '这里的答案');
    const { exam } = JSON.parse(new URLSearchParams((await handedIn).postData()!).get('data')!);
    // Empty places in the list are dropped before counting. One exercise remains, although two
    // questions have been answered across the devices.
    expect(exam.exercises.filter(Boolean)).toHaveLength(1);
    await expect(page).toHaveURL(/stuTestResults/);
    // The question that was answered only on the tablet was handed in too.
    await expect(button(page, /^第6题/)).not.toHaveAccessibleName(/未答/);
    await tablet.close();
  });
});
