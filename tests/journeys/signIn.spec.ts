/*
 * Signs parents in by password, by SMS code and through WeChat, and covers registration, password
 * resets and a session shared by two tabs. The tests start signed out. Where something must not
 * happen, such as a second request, a reload or a WeChat binding, a listener is added before the
 * critical step and its record is compared once the app has settled. A new password is proved by
 * signing in with it.
 */
import { sampleCode } from '../../sample-platform/features/signIn';
import { fillSignIn, signIn } from '../../scripts/signIn';
import { expect, test } from './app';

test.use({ signedInAs: 'nobody' });

test('a rejected password requires a captcha, and the next start needs no sign-in', async ({ app, page }) => {
  await app.signIn('13800138000', 'wrong');
  await expect(page.getByText('账号或密码错误')).toBeVisible();
  const picture = page.getByAltText('图形验证码');
  // Keeps the picture shown after the first failure, so that the test can tell when another one
  // has replaced it.
  const refused = await picture.getAttribute('src');
  await page.locator('[name=password]').fill('Marevo2026');
  // The password is right this time but the captcha is left empty, so the attempt must still be
  // refused.
  await page.locator('[type=submit]').click();
  await expect(page.getByText('图形验证码错误')).toBeVisible();
  // Waiting for the new picture is necessary, as the digits of the refused one would otherwise be
  // read below.
  await expect(picture).not.toHaveAttribute('src', refused!);
  // The source is a data URL: what follows the comma is a drawing as Base64 text. Each digit that
  // stands alone between `>` and `<` is collected in order, so a drawing with 4, 0, 7 gives the
  // code 407.
  const drawing = Buffer.from((await picture.getAttribute('src'))!.split(',')[1]!, 'base64').toString();
  await page.locator('[name=picture-code]').fill([...drawing.matchAll(/>(\d)</g)].map(([, digit]) => digit).join(''));
  await page.locator('[type=submit]').click();
  await expect(page).toHaveURL(/main\/home/);

  // A blank page ends the app, and `app.open` starts it again with nothing but the stored session.
  await page.goto('about:blank');
  await app.open();
  await expect(page).toHaveURL(/main\/home/);
});

test('signing in works with one tap even if the device session expired while the screen was open', async ({
  app,
  page,
}) => {
  // Only the first sign-in request gets the 401. `app.signIn` is called once, so the app has to
  // renew the device session and repeat the request by itself.
  await app.disturb({ route: 'parents/user/signin', times: 1, reply: { status: 401 } });
  await app.signIn();
  await expect(page).toHaveURL(/main\/home/);
});

test('a slow sign-in is not sent twice, and no other sign-in starts meanwhile', async ({ app, page }) => {
  const sent: string[] = [];
  page.on('request', (request) => {
    // The route can appear in an address with a plain slash or with an encoded one, so both forms
    // are counted.
    if (/user(%2F|\/)signin/.test(request.url())) sent.push(request.url());
  });
  await app.open();
  await fillSignIn(page);
  // Four seconds leave room for all the steps below while the first request is still pending. The
  // delay is set after the form is filled and before it is sent.
  await app.disturb({ route: 'parents/user/signin', delay: 4000 });
  const submit = page.locator('[type=submit]');
  await submit.click();
  await expect(page.getByText('登录中...')).toBeVisible();
  // Going back during the wait and submitting again must not send the request a second time.
  await page.goBack();
  await submit.click();
  // Signing in by code is a different way in, but it has to be held back too while the password
  // request is pending.
  await page.getByRole('button', { name: '验证码登录' }).click();
  await page.locator('[name=code]').fill(sampleCode);
  await submit.click();
  await expect(page.getByText('正在处理，请稍候')).toBeVisible();
  await expect(page).toHaveURL(/main\/home/);
  // The count is taken after home has opened, when the first request is finished and a repeated
  // one would have been recorded.
  expect(sent).toHaveLength(1);
});

test('an open tab is not reloaded by a second tab, but switches account when another parent signs in there', async ({
  app,
  page,
  context,
}) => {
  await app.signIn('13800138000');
  await expect(page.getByRole('button', { name: '切换孩子' })).toContainText('陈宇航');
  let reloads = 0;
  // Counting starts after the first sign-in, so the load that belongs to it is left out.
  page.on('domcontentloaded', () => reloads++);
  const next = await context.newPage();
  // Some platforms send an id as a number in one reply and as text in another.
  await next.route(/signinBySsk/, async (route) => {
    const response = await route.fetch();
    // Turns `"uid":12` into `"uid":"12"`. The account is the same, so a first tab that compared
    // the ids strictly would wrongly see a change and reload.
    await route.fulfill({ response, body: (await response.text()).replace(/"uid":(\d+)/g, '"uid":"$1"') });
  });
  await next.goto(app.origin);
  await expect(next).toHaveURL(/main\/home/);
  // Opens the sign-in screen in a tab that already has a session, so that another parent can sign
  // in there.
  await next.goto(`${app.origin}/#/single/login?reLogin=true`);
  await signIn(next, '13800138002');
  await expect(next).toHaveURL(/main\/home/);
  await expect(page.getByRole('button', { name: '切换孩子' })).toContainText('郑雨桐');
  // The single reload belongs to the change of account. Opening the second tab with the same
  // account caused none.
  expect(reloads).toBe(1);

  // A page that the browser had frozen misses a sign-out, so it compares the sessions when the user goes back to it.
  await page.evaluate(() => {
    // A page gets no `storage` event for its own writes, so this change goes unnoticed there, as
    // it would in a frozen page. The `pageshow` event with `persisted: true` is what a browser
    // sends when it restores such a page.
    const user = JSON.parse(localStorage.getItem('Marevo-appDB.user')!);
    localStorage.setItem('Marevo-appDB.user', JSON.stringify({ ...user, ssk: 'another' }));
    dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
  });
  await expect(page.locator('[name=account]')).toBeVisible();
});

test('a parent signs in by SMS code, and must wait before requesting another', async ({ app, page }) => {
  await app.open();
  await page.locator('[name=account]').fill('13800138000');
  await page.getByRole('button', { name: '获取验证码' }).click();
  await expect(page.getByRole('button', { name: /^\d+秒$/ })).toBeDisabled();
  // The reload removes the countdown from the screen, but the waiting time still counts: the next
  // request for a code brings an alert.
  await page.reload();
  await page.locator('[name=account]').fill('13800138000');
  await page.getByRole('button', { name: '获取验证码' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: '知道了' }).click();

  await page.locator('[name=code]').fill(sampleCode);
  await page.locator('[type=submit]').click();
  // The refused attempt keeps the number and the code in the form, so ticking the agreement is
  // enough to go on.
  await expect(page.getByText('请勾选下方相关协议')).toBeVisible();
  await page.locator('[name=agreement]').check();
  await page.locator('[type=submit]').click();
  await expect(page).toHaveURL(/main\/home/);
});

test("a crafted link cannot bind a stranger's WeChat account to the parent's", async ({ app, page }) => {
  const stranger = { unionid: 'stranger', openid: 'o', nickname: '学校通知', headimgurl: '' };
  await app.open(`/single/phoneLogin?type=3&wxInfo=${encodeURIComponent(JSON.stringify(stranger))}`);
  const bindings: string[] = [];
  // The listener is in place before the sign-in, which is the moment when a binding would be sent.
  page.on('request', (request) => {
    if (request.url().includes('bindWeChatInfo')) bindings.push(request.url());
  });
  await page.getByRole('textbox', { name: '手机号' }).fill('13800138000');
  await page.getByRole('button', { name: '获取验证码' }).click();
  await page.getByRole('textbox', { name: '验证码' }).fill(sampleCode);
  await page.getByRole('button', { name: '登录' }).click();
  await expect(page).toHaveURL(/main\/home/);
  // The sign-in itself succeeds, but the profile given in the address must not have led to a
  // binding request.
  expect(bindings).toEqual([]);
});

test('a new parent signs in with WeChat, binds another phone number after a refused one and sets a password', async ({
  app,
  page,
}) => {
  await page.addInitScript(() => {
    window.deviceBridge = {
      services: ['WeChatPlugin'],
      // Reports success at once with the same code, whatever the app asks of the device.
      exec: (success) => success({ code: '1' }),
    };
    // The event is repeated every 100 ms, because a single one could fire before the app listens
    // for it.
    setInterval(() => document.dispatchEvent(new Event('deviceready')), 100);
  });
  await app.open();
  await page.locator('[name=agreement]').check();
  await page.getByRole('button', { name: '微信登录' }).click();
  await expect(page.getByText('小雨妈妈')).toBeVisible();
  // Requests a code for the number and submits the form. The button's name is passed in because it
  // differs: '登录' for the first number and '注册' for the second.
  async function bind(phone: string, button: string) {
    await page.getByRole('textbox', { name: '手机号' }).fill(phone);
    await page.getByRole('button', { name: '获取验证码' }).click();
    await page.getByRole('textbox', { name: '验证码' }).fill(sampleCode);
    await page.getByRole('button', { name: button }).click();
  }
  // Only the first binding is refused, so the same WeChat account can be bound to the second
  // number.
  await app.disturb({
    route: 'parents/user/bindWeChatInfo',
    times: 1,
    reply: { status: 1, msg: '该手机号已绑定其他微信' },
  });
  await bind('13800138002', '登录');
  await expect(page.getByText('该手机号已绑定其他微信')).toBeVisible();
  await page.getByRole('button', { name: '修改' }).click();
  await bind('13900139000', '注册');

  await expect(page).toHaveURL(/main\/setPwd/);
  const save = page.getByRole('button', { name: '保存' });
  await page.locator('[name=new-password]').fill('a1c3e5g7');
  // One filled field is not enough: saving stays disabled until the password has been repeated.
  await expect(save).toBeDisabled();
  await page.locator('[name=repeated-password]').fill('a1c3e5g7');
  await save.click();
  await expect(page).toHaveURL(/main\/home/);

  // Signing out and in again shows that the password was stored by the platform and not just
  // accepted by the form.
  await page.getByRole('button', { name: '我', exact: true }).click();
  await page.getByRole('button', { name: '退出登录' }).click();
  await signIn(page, '13900139000', 'a1c3e5g7');
  await expect(page).toHaveURL(/main\/home/);
});

test('a new parent registers by SMS code and sets a password on signing out; a forgotten password is reset by e-mail code', async ({
  app,
  page,
}) => {
  test.slow();
  const phone = '13900139001';
  // The locator is resolved at each use, so it serves on the sign-in, password and reset screens
  // alike.
  const sendCode = page.getByRole('button', { name: '获取验证码' });
  await app.open();
  await page.locator('[name=account]').fill(phone);
  await sendCode.click();
  await page.locator('[name=code]').fill(sampleCode);
  await page.locator('[name=agreement]').check();
  await page.locator('[type=submit]').click();
  await expect(page).toHaveURL(/main\/home/);

  const signOut = page.getByRole('button', { name: '退出登录' });
  // The account was made with a code alone, so the first sign-out offers to set a password. Once
  // there is one, the same button signs out directly.
  await signOut.click();
  await page.getByRole('button', { name: '设置密码' }).click();
  await sendCode.click();
  await page.locator('[name=code]').fill(sampleCode);
  await page.getByRole('button', { name: '下一步' }).click();
  await page.locator('[name=new-password]').fill('a1c3e5g7');
  await page.locator('[name=repeated-password]').fill('a1c3e5g7');
  await page.getByRole('button', { name: '保存' }).click();
  await signOut.click();
  await signIn(page, phone, 'a1c3e5g7');
  await signOut.click();

  await page.getByRole('button', { name: '密码登录' }).click();
  await page.getByRole('button', { name: '忘记密码？' }).click();
  // The reset uses an e-mail address instead of the number registered above, so the code has to go
  // out by e-mail and not by SMS.
  await page.getByRole('textbox', { name: '请输入手机号码或邮箱' }).fill('xiaomei@example.com');
  await sendCode.click();
  await expect(page.getByText('验证码已发送至您的邮箱')).toBeVisible();
  await page.getByRole('textbox', { name: '验证码' }).fill(sampleCode);
  await page.getByRole('button', { name: '下一步' }).click();
  await page.locator('[name=new-password]').fill('b2d4f6h8');
  await page.locator('[name=repeated-password]').fill('b2d4f6h8');
  await page.getByRole('button', { name: '保存' }).click();
  await expect(page.getByText('成功重置密码')).toBeVisible();
  await page.getByRole('textbox', { name: '手机号' }).fill('xiaomei@example.com');
  await page.getByRole('textbox', { name: '密码' }).fill('b2d4f6h8');
  await page.locator('[name=agreement]').check();
  // `exact` keeps out other buttons whose names contain '登录', such as the one for signing in by
  // code.
  await page.getByRole('button', { name: '登录', exact: true }).click();
  await expect(page).toHaveURL(/main\/home/);
});
