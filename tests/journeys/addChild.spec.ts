/*
 * Runs three journeys that link a child to a parent: reading a QR code from a picked picture,
 * scanning through a stubbed WeChat script, and creating an account when replies are lost. They
 * start from the `app` fixture, which resets the sample data first, so no journey relies on
 * another. Requests are intercepted with `page.route` or disturbed on the platform, and the
 * outcome is judged by dialogs, the address and a request count.
 */
import encodeQR from 'qr';
import { expect, test } from './app';

test("a parent scans the code of a child's account to bind it", async ({ app, page }) => {
  await app.open('/main/hasChild');

  const scan = async (text: string) => {
    // Start waiting before the click, or the chooser could open before anyone listens for it.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '扫一扫关联' }).click();
    await (await chooser).setFiles({
      name: 'code.gif',
      mimeType: 'image/gif',
      buffer: Buffer.from(encodeQR(text, 'gif', { scale: 8 })),
    });
  };
  await scan('别的二维码');
  await expect(page.getByText('无法识别的二维码')).toBeVisible();
  await scan('MAREVO-ACCOUNT');
  await expect(page).toHaveURL(/qrCodeRelate\?code=MAREVO-ACCOUNT/);
  await page.getByRole('button', { name: '添加孩子' }).click();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(page).toHaveURL(/main\/home/);
  await expect(page.getByRole('button', { name: '切换孩子' })).toContainText('zhoulele');
});

test.describe('inside WeChat', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14; Mobile) MicroMessenger/8.0' });

  test("WeChat's scanner reads the code", async ({ app, page }) => {
    let loads = 0;
    // The stub yields a code only if `config` received a signature. Without one the scan result is
    // empty and the purchase dialog is not reached.
    await page.route('https://res.wx.qq.com/**', (route) => {
      loads++;
      return route.fulfill({
        contentType: 'text/javascript',
        body: `window.wx = {
          error() {},
          config(settings) { this.settings = settings; },
          ready(action) { setTimeout(action); },
          scanQRCode({ success }) { success({ resultStr: this.settings.signature ? 'MAREVO-UNBOUGHT' : '' }); },
        };`,
      });
    });
    await app.open('/main/hasChild');
    for (const answer of ['知道了', '购买课程']) {
      // The dialog of the previous round must be gone before the next scan. Two scans with `loads`
      // at 1 show that the script is fetched once.
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      await page.getByRole('button', { name: '扫一扫关联' }).click();
      await page.getByRole('button', { name: answer, exact: true }).click();
    }
    await expect(page).toHaveURL(/buyIntroduce\?type=1/);
    expect(loads).toBe(1);
  });
});

test('a second try after a lost reply and a failed look-up creates no second child account', async ({ app, page }) => {
  const create = page.getByRole('button', { name: '暂不绑定，直接创建账号' });
  const failLookUp = () => app.disturb({ route: 'parents/user/signinBySsk', times: 1, httpStatus: 500 });
  const openForm = () =>
    page.evaluate(() => {
      location.hash = '/main/regChildStep2?name=陈小禾&sex=1&gradeID=7&areaID=110101';
    });
  let creations = 0;
  await page.route(/user\/relateChild/, async (route) => {
    creations++;
    // The server handles the request, but the page never sees the reply. The look-up failure is
    // set up before the abort, because the page may look the child up as soon as the request
    // fails.
    await route.fetch();
    await failLookUp();
    await route.abort();
  });
  await app.open();
  await expect(page.getByRole('button', { name: '切换孩子' })).toBeVisible();
  await openForm();

  // If the duplicate check before the request fails, nothing is created, and the parent gets a plain network error.
  await failLookUp();
  await create.click();
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
  expect(creations).toBe(0);

  await create.click();
  await expect(page.getByText('孩子账号可能已创建')).toBeVisible();
  await page.getByRole('button', { name: '知道了' }).click();
  await page.goBack();
  // This try finds the child made by the first one, so `creations` stays at 1.
  await create.click();
  await expect(page.getByRole('alertdialog', { name: '已创建孩子账号' })).toContainText('陈小禾');
  expect(creations).toBe(1);
});
