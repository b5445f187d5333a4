/*
 * Journeys that spend or withdraw money: a withdrawal, a course bought with a prepaid card, and a
 * membership paid through a payment app. They check the page and, where the page alone can't prove
 * it, the requests as well: how many were sent, or for which child. The payment app is replaced by
 * a plugin that `putIntoPhone` installs before the page is opened.
 */
import type { Route } from '@playwright/test';
import { expect, test } from './app';
import { putIntoPhone } from './phone';

test('submits a withdrawal only once, after a double tap and after its password sheet was opened again', async ({
  app,
  page,
}) => {
  const requests: string[] = [];
  // Listens from before the app opens, so that each submission is counted, even one that the
  // server would refuse.
  page.on('request', (request) => request.url().includes('withdraw/saveBrokerage') && requests.push(request.url()));
  await app.open('/main/account');
  await page.getByRole('button', { name: '提现申请' }).click();
  await page.getByLabel('提现金额').fill('1.15');
  await page.getByRole('button', { name: '提交申请' }).click();
  await page.getByLabel('密码', { exact: true }).fill('Marevo2026');
  // The route handler is `resolve` itself, so the first submission is held and the promise yields
  // its route. With `times: 1`, a second submission would go through and be counted.
  const held = new Promise<Route>((resolve) => void page.route(/saveBrokerage/, resolve, { times: 1 }));
  await page.getByRole('button', { name: '确定' }).dblclick();
  // The first request is still held here. Closing and reopening the sheet must not allow another
  // submission.
  await page.getByRole('button', { name: '关闭' }).click();
  await page.getByRole('button', { name: '提交申请' }).click();
  await page.getByRole('textbox', { name: '密码' }).fill('Marevo2026');
  await (await held).continue();
  await expect(page.getByText('1.15元提现申请提交成功')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByRole('button', { name: '申请记录' }).click();
  await expect(page.getByText('提现申请1.15元')).toHaveCount(1);
  expect(requests).toHaveLength(1);
});

test('a parent buys a course for one of the children with a prepaid card', async ({ app, page }) => {
  await app.open('/main/buyIntroduce?type=0');
  await page.getByRole('button', { name: '购买课程' }).click();
  await page.getByLabel('陈诗涵（高一）').check();
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByRole('button', { name: '确认支付' }).click();
  await page.getByLabel('课程卡号', { exact: true }).fill('MV20260001');
  await page.getByLabel('密码', { exact: true }).fill('wrong');
  await page.getByRole('button', { name: '确定购买' }).click();
  await expect(page.getByText('课程卡号或密码错误')).toBeVisible();
  await page.getByLabel('密码', { exact: true }).fill('888888');
  // Set up after the attempt with the wrong password, so it catches the order of the second
  // attempt.
  const ordered = page.waitForRequest(/addOrder/);
  await page.getByRole('button', { name: '确定购买' }).click();
  await expect(page.getByText('恭喜你，购买课程成功')).toBeVisible();
  // The order must carry the id of the child ticked above, not that of another child.
  expect(new URLSearchParams((await ordered).postData()!).get('data[uid]')).toBe('2002');
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page).not.toHaveURL(/buyAdd/);

  await app.open('/main/mineOrder');
  await expect(page.getByText('MV20260001')).toBeVisible();
});

test('a parent pays for the membership through the payment app', async ({ app, page }) => {
  // The first payment is cancelled and the second one notifies the server as paid. The flag lives
  // on `window`, so a page load between the two attempts would cancel the second one too.
  await putIntoPhone(
    page,
    `{
    'PaymentPlugin.pay': async (order) => {
      if (!window.hasTurnedBack) {
        window.hasTurnedBack = true;
        throw { resultStatus: 6001, memo: 'cancelled' };
      }
      await fetch('/academy/index.php?r=pay/notifyCourse&' + order);
    },
  }`,
  );
  await app.open('/main/buyAdd365');
  const confirm = page.getByRole('button', { name: '确认支付' });
  await confirm.click();
  // Wait until the cancelled payment has released the button, so that the next click starts a new
  // payment.
  await expect(confirm).not.toHaveAttribute('aria-busy');
  await confirm.click();
  await expect(page).toHaveURL(/main\/home/);

  await app.open('/main/mineOrder');
  // Expect the old order and the new one. Count only visible matches, because the covered home screen has the same text.
  await expect(page.getByText('365VIP服务').filter({ visible: true })).toHaveCount(2);
});
