import { signIn } from '../../scripts/signIn';
import { expect, test } from './app';

test('a parent who has signed in before comes back to home', async ({ app, page }) => {
  await app.open();
  await expect(page.getByText('陈宇航').first()).toBeVisible();
});

const losses = [
  { reply: { status: 401 }, text: '登录失效，请重新登录' },
  { reply: { status: 408 }, text: '账号在其他地点登录', button: '重新登录' },
  { reply: { status: 409 }, text: '您的密码已被修改,请重新登录!', button: '退出' },
];

for (const { reply, text, button } of losses) {
  test(`a session that ended with ${reply.status} leads back to the sign-in`, async ({ app, page }) => {
    await app.open('/main/home');
    await app.disturb({ route: 'parents/user/signout', reply });
    await page.getByRole('button', { name: '我', exact: true }).click();
    await page.getByRole('button', { name: '退出登录' }).click();
    await expect(page.getByText(text)).toBeVisible();
    if (button) await page.getByRole('button', { name: button, exact: true }).click();
    await expect(page).toHaveURL(/single\/login/);
    await expect(page.locator('[name=account]')).toBeVisible();
  });
}

test('a reload that cannot bring the screen back begins anew', async ({ app, page }) => {
  await app.open('/main/home');
  await page.route('**/js/HomeScreen-*.js', (route) => route.abort(), { times: 1 });
  await page.reload();
  await expect(page.getByText('陈宇航').first()).toBeVisible();
});

test('the browser\'s back and forward buttons move through the app\'s screens', async ({ app, page }) => {
  await app.open('/main/home');
  await expect(page.getByText('陈宇航').first()).toBeVisible();
  await app.open('/main/notice');
  await expect(page.getByRole('heading', { name: '家校通知' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/main\/home/);
  await expect(page.getByText('陈宇航').first()).toBeVisible();
  await page.goForward();
  await expect(page.getByRole('heading', { name: '家校通知' })).toBeVisible();
});

test('after a typed address the browser\'s back button closes what lies open first', async ({ app, page }) => {
  await app.open('/main/home');
  await expect(page.getByText('陈宇航').first()).toBeVisible();
  await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
  const card = page.getByRole('button', { name: '第6题' });
  await card.click();
  await expect(card).toBeHidden();
  await page.goBack();
  await expect(card).toBeVisible();
});

test.describe('on a first start', () => {
  test.use({ signedInAs: 'newcomer' });

  test('a first start asks for consent, and again until it is given', async ({ app, page }) => {
    await app.open();
    const dialog = page.getByRole('alertdialog');
    await expect(dialog).toContainText('欢迎您使用Marevo！');
    await dialog.getByRole('button', { name: '不同意' }).click();
    await expect(dialog).toBeVisible();

    await dialog.getByRole('button', { name: '《Marevo用户服务协议与隐私政策》' }).click();
    await expect(page.getByText('一、我们收集的信息')).toBeVisible();
    const outside = page.waitForEvent('popup');
    await page.getByRole('link', { name: '隐私政策全文' }).click();
    await (await outside).close();
    // The browser's back button closes the text, not the page.
    await page.evaluate(() => history.back());
    await expect(dialog).toHaveCount(1);

    await dialog.getByRole('button', { name: '同意', exact: true }).click();
    await page.reload();
    await expect(page.locator('[name=account]')).toBeVisible();
    await expect(dialog).toBeHidden();
  });

  test('a parent whose storage is full signs in all the same, and can leave the page after signing out', async ({ app, page }) => {
    await page.addInitScript(() => {
      Storage.prototype.setItem = () => {
        throw new DOMException('full', 'QuotaExceededError');
      };
    });
    await page.goto(`${app.origin}/page/html/disclaimers.html`);
    await app.open();
    await page.getByRole('alertdialog').getByRole('button', { name: '同意', exact: true }).click();
    await signIn(page);
    await page.getByRole('button', { name: '我', exact: true }).click();
    await page.getByRole('button', { name: '退出登录' }).click();
    await expect(page.locator('[name=account]')).toBeVisible();
    await page.goBack();
    await expect(page.getByText('再按一次退出程序.')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(/disclaimers/);
  });
});

test.describe('with nobody signed in', () => {
  test.use({ signedInAs: 'nobody' });

  test('a start without its files offers to try again', async ({ app, page }) => {
    await page.route('**/js/app.js*', (route) => route.abort(), { times: 2 });
    await app.open();
    await page.getByRole('button', { name: '重新加载' }).click();
    await expect(page.locator('[name=account]')).toBeVisible();
  });

  test('a screen whose script cannot be loaded is loaded at the next try', async ({ app, page }) => {
    await app.open();
    await page.getByRole('button', { name: '密码登录' }).click();
    await page.route('**/js/ForgottenPasswordScreen-*.js', (route) => route.abort());
    const forgot = page.getByRole('button', { name: '忘记密码？' });
    await forgot.click();
    await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
    await page.unrouteAll();
    await forgot.click();
    await expect(page).toHaveURL(/forgetPwd/);
  });
});
