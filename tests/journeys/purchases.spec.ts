/*
 * Buys courses and a service through a faked payment app, and also joins a course for free. The
 * fake reports the payment to the platform before it runs `outcome`, so the platform has heard of
 * it even when the page gets an error or no answer. `payingPhone` has to run before the app opens,
 * because it works through a script added at page load. `openOrder` then leads to the order
 * screen, and `ordersOf` shows afterwards how many orders exist.
 */
import type { Browser, Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { addAddress } from './address';
import { App, expect, test } from './app';
import { putIntoPhone } from './phone';

/**
 * Fakes a phone whose payment app pays and then runs the JavaScript in `outcome`. A
 * sub-app opens in the same browser tab, replacing the main app.
 */
const payingPhone = (page: Page, outcome = '') =>
  putIntoPhone(
    page,
    `{
  'SecondWebViewPlugin.show': (url) => location.assign(url),
  'PaymentPlugin.pay': async (order) => {
    await fetch('/academy/index.php?r=pay/notifyCourse&' + order);
    ${outcome}
  },
}`,
  );

/**
 * Leaves the current screen for the order list. It returns a locator and not a number, so that the
 * caller's `toHaveCount` can wait for the list to load. The `visible` filter drops matches that
 * are in the document but not shown.
 */
const ordersOf = async (app: App) => {
  await app.open('/main/mineOrder');
  return app.page.getByText('高考数学总复习课程（一年）').filter({ visible: true });
};

/** Opens Pluvo for 陈诗涵 and goes to the order screen of the score-raising course. */
async function openOrder(app: App) {
  const { page } = app;
  await app.open('/main/home');
  await page.getByRole('button', { name: '切换孩子' }).click();
  await page.getByRole('dialog', { name: '选择孩子' }).getByRole('button', { name: '陈诗涵' }).click();
  await page.getByRole('button', { name: '进入课程' }).click();
  await page.getByRole('button', { name: '购买课程' }).click();
  // The button '购买课程' exists both before and on the offer page. Without this wait, `last()` could
  // tap the earlier one again.
  await page.getByRole('heading', { name: '授课名师' }).waitFor();
  await page.getByRole('button', { name: '购买课程' }).last().click();
  await page.getByRole('heading', { name: '确认订单' }).waitFor();
}

/**
 * Copies the first phone's storage into a separate browser context, so that the same parent is
 * signed in on both while later changes stay apart. Playwright leaves IndexedDB out unless asked.
 * The caller has to close the context.
 */
async function secondPhone(browser: Browser, app: App) {
  const context = await browser.newContext({
    storageState: await app.page.context().storageState({ indexedDB: true }),
  });
  return new App(await context.newPage(), app.origin);
}

test('when two phones have an order for the same course open, only the first can pay', async ({
  app,
  page,
  browser,
}) => {
  // Triples the time limit, as the test runs the app in two contexts.
  test.slow();
  const other = await secondPhone(browser, app);
  await payingPhone(page);
  await payingPhone(other.page);
  await openOrder(app);
  // The address is added before the second phone opens its order, so that phone does not add one.
  // Both order screens must be open before the first payment, or the second phone could learn of
  // the purchase on its way there.
  await addAddress(page);
  await openOrder(other);
  await page.getByRole('button', { name: '确认支付' }).click();
  await expect(page.getByText('购买成功')).toBeVisible();

  await other.page.getByRole('button', { name: '确认支付' }).click();
  await expect(other.page.getByText('该课程已购买，不需要重复购买！')).toBeVisible();
  await other.page.getByRole('button', { name: '知道了' }).click();
  // The course's offer page has refreshed, and no longer offers to buy it.
  await expect(other.page.getByRole('heading', { name: '授课名师' })).toBeVisible();
  await expect(other.page.getByRole('button', { name: '购买课程' })).toHaveCount(0);
  // Two phones tried to pay, but a single order may exist.
  await expect(await ordersOf(other)).toHaveCount(1);
  await other.page.context().close();
});

test('after a payment with an unknown result, the app leaves the order screen', async ({ app, page }) => {
  // The error is thrown after the platform was notified. The app therefore cannot tell whether the
  // payment went through, while the order list at the end does contain the order.
  await payingPhone(page, 'throw { resultStatus: 6004 };');
  await openOrder(app);
  await addAddress(page);
  await page.getByRole('button', { name: '确认支付' }).click();
  await expect(page.getByText('支付结果未知')).toBeVisible();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page.getByRole('heading', { name: '授课名师' })).toBeVisible();
  await expect(page.getByRole('button', { name: '确认支付' })).toHaveCount(0);
  await expect(await ordersOf(app)).toHaveCount(1);
});

test('after a page reload during a payment, the app warns before paying again', async ({ app, page }) => {
  // This promise never settles, so the call to the payment app stays open, as if the phone never
  // came back from paying.
  await payingPhone(page, 'await new Promise(() => {});');
  const confirm = page.getByRole('button', { name: '确认支付' });
  await app.open('/main/buyAdd365');
  const paid = page.waitForResponse(/notifyCourse/);
  await confirm.click();
  // The platform must have answered the notice before the reload, which could otherwise cut the
  // request off and leave nothing to warn about.
  await paid;
  await page.reload();
  await confirm.click();
  await expect(page.getByRole('alertdialog', { name: '上次已经付款' })).toBeVisible();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page.getByRole('heading', { name: '我的订单' })).toBeVisible();
  await expect(page.getByText('365VIP服务').filter({ visible: true })).toHaveCount(2);
});

test.describe('standalone', () => {
  test.use({ signedInAs: 'nobody' });

  test('a pupil buys an expired course again, which is not offered until the platform has heard of the payment', async ({
    app,
    page,
  }) => {
    await payingPhone(page);
    // The service status is faked for the whole test and stays the same after the payment. If the
    // buy button is gone at the end, that cannot come from this reply.
    await app.disturb({ route: 'selvo/user/getServiceStatus', reply: { status: 0, data: { status: 2 } } });
    await app.openSubApp('pluvo');
    await signInPupil(page, 'liangsiyuan');
    await page.getByRole('button', { name: '购买课程' }).click();
    await page.getByRole('heading', { name: '授课名师' }).waitFor();
    await page.getByRole('button', { name: '购买课程' }).last().click();
    await page.getByRole('button', { name: '课程卡激活课程' }).click();
    await addAddress(page);
    await page.getByRole('button', { name: '确认支付' }).click();
    await expect(page.getByText('购买成功')).toBeVisible();
    await expect(page.getByRole('button', { name: '购买课程' })).toHaveCount(0);
  });
});

test('a joined course stays reachable, even for a child without a school account', async ({ app, page }) => {
  // Earlier screens can stay in the document as inert ones. Searching only in the active `main`
  // keeps their buttons, such as '返回', from matching too.
  const screen = page.locator('main:not([inert])');
  await app.open('/main/home');
  await screen.getByRole('button', { name: '我', exact: true }).click();
  await screen.getByRole('button', { name: '在学课程' }).click();
  await screen.getByRole('radio', { name: '陈小满' }).click();
  await expect(screen.getByText('还没有加入课程')).toBeVisible();
  await screen.getByRole('button', { name: 'Querlo.赢' }).click();
  await screen.getByRole('button', { name: '加入课程免费试学' }).click();
  await page.getByRole('button', { name: '再逛逛' }).click();
  await screen.getByRole('button', { name: '返回' }).click();
  // The text was visible before the course was joined, so its absence now shows that the list was
  // brought up to date on going back.
  await expect(screen.getByText('还没有加入课程')).toBeHidden();
  await screen.getByRole('button', { name: 'Querlo.赢' }).click();
  await expect(screen.getByRole('button', { name: '真卷模考' })).toBeVisible();
});
