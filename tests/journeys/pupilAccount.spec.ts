/*
 * Registers a new pupil in Pluvo, and checks where back leads from a registration screen that was
 * reloaded. The first test loses the reply to the registration and still expects the profile steps
 * and then home. The second records the addresses passed on the way, because a brief stop at home
 * would not show in the final one.
 */
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test('a senior pupil registers, and reaches home after completing the profile', async ({ app, page }) => {
  await app.openSubApp('pluvo');
  await page.getByRole('button', { name: '注册新账号' }).click();
  // Find the field by its label, because the sign-in screen is still sliding out and has one with the same `name`.
  await page.getByRole('textbox', { name: '手机/邮箱' }).fill('13912345678');
  await page.locator('[name=new-password]').fill('abc123');
  await page.getByRole('button', { name: '下一步' }).click();
  await expect(page.getByText('139****5678')).toBeVisible();
  // The server registers the account, but the reply is lost.
  await page.route(/user\/register/, async (route) => {
    // The order matters: `fetch` lets the request reach the server and finish there, and `abort`
    // then fails it for the page. With `abort` alone there would be no account to go on with.
    await route.fetch();
    await route.abort();
  });
  // Typing key by key sends keyboard events for each digit, which `fill` does not.
  await page.getByLabel('验证码').pressSequentially('2468');
  await page.getByRole('button', { name: '点击进入Pluvo课程' }).click();

  await page.getByRole('button', { name: '地区' }).click();
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByRole('button', { name: '年级' }).click();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('首次使用推荐你先进行学情诊断')).toBeVisible();
  await page.getByRole('button', { name: '暂不诊断' }).click();
  await expect(page).toHaveURL(/main\/home/);
});

test('back leads from a reloaded registration to the sign-in, not to home, which needs an account', async ({
  app,
  page,
}) => {
  await app.openSubApp('pluvo');
  await page.getByRole('button', { name: '注册新账号' }).click();
  await expect(page).toHaveURL(/single\/reg/);
  await page.reload();
  const opened: string[] = [];
  // The listener is added after the reload, so `opened` holds only what back causes. The event
  // also fires when just the hash changes, which is how these screens differ.
  page.on('framenavigated', (frame) => opened.push(frame.url()));
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page).toHaveURL(/single\/login/);
  expect(opened.join()).not.toContain('main/home');
});
