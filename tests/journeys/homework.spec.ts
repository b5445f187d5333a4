/*
 * Follows homework as a parent sees it: signing one that is due, reading the result of a finished
 * one, and sending a class test to a teacher. `screen` and `button` look only at the top screen,
 * while dialogs and messages are looked up in the whole page. Steps build on each other, because
 * each one starts from the screen that the last one left open.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { drag } from './gestures';

/** The top screen. Covered screens stay in the DOM, but are inert. */
const screen = (page: Page) => page.locator('main:not([inert])');
const button = (page: Page, name: string | RegExp) => screen(page).getByRole('button', { name });

test('a parent signs a homework that is due, and looks at the result of another one', async ({ app, page }) => {
  await app.open('/main/home');
  await button(page, /未交作业/).click();
  await expect(button(page, /一次函数的应用.*剩.*已完成1项，共2项/)).toBeVisible();
  await button(page, /Unit 3 单词听写/).click();

  await app.disturb({ route: 'teachingV3/homework/saveParentSign', times: 1, reply: { status: 1, msg: '签名未通过' } });
  // The disturbed reply is used up in the first round, so the same steps are refused once and then
  // succeed.
  for (const outcome of ['签名未通过', '提交成功']) {
    // Waits until the sheet of the failed round is gone, so that the next stroke lands on a new
    // canvas.
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await button(page, '家长签名').click();
    await drag(page, page.getByRole('dialog').locator('canvas'), 60, 40);
    await page.getByRole('dialog').getByRole('button', { name: '提交' }).click();
    await expect(page.getByText(outcome)).toBeVisible();
  }
  await expect(button(page, '查看签名')).toBeVisible();

  await button(page, '返回').click();
  await button(page, '所有作业').click();
  await button(page, /整式的乘法.*已完成/).click();
  await button(page, /练习 ?试卷/).click();
  await expect(screen(page).getByText('交卷时间')).toBeVisible();
  await button(page, /第1题/).click();
  await expect(screen(page).getByText('陈宇航的答案').first()).toBeVisible();
});

test('a parent sends the result of a class test to a teacher', async ({ app, page }) => {
  await app.open('/main/correctRecord');
  await button(page, /^Unit 2 单元测试/).click();
  await button(page, '发送给老师').click();
  await page.getByRole('button', { name: '确定' }).click();
  // Confirming without a choice must be refused and leave the list of teachers open, as the next
  // step ticks a box in it.
  await expect(page.getByText('未选择老师！')).toBeVisible();
  await page.getByRole('checkbox').nth(2).click();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('发送成功')).toBeVisible();
  // The class test is opened again to show that it remembers having been sent.
  await button(page, /^Unit 2 单元测试/).click();
  await expect(button(page, '已发送')).toBeDisabled();
});
