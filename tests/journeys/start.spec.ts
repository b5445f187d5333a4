/*
 * Drives the app in a browser to check its start: returning sign-ins, failed requests, missing
 * scripts, browser history and first use. The `app` fixture opens screens and disturbs platform
 * routes, whereas `page.route` intercepts files on their way to the browser. An interception has
 * to be in place before the action that triggers the request, and where a test lifts one with
 * `page.unrouteAll`, what follows must work normally. Tests outside a describe block run with the
 * fixture's default session, which the two blocks replace through `signedInAs`. The tables
 * `replies` and `badStarts` generate one test per row.
 */
import type { Route } from '@playwright/test';
import { signIn } from '../../scripts/signIn';
import { expect, test } from './app';
import { subAppIn } from './subApp';

test('a parent who has signed in before comes back to home', async ({ app, page }) => {
  await app.open();
  await expect(page.getByText('陈宇航').first()).toBeVisible();
});

test('a parent gets home with one tap if the connection fails at the start', async ({ app, page }) => {
  // `times: 1` spends the disturbance on the automatic sign-in, so the tap on 重试 meets an
  // undisturbed route. Without the limit the retry would fail as well.
  await app.disturb({ route: 'parents/user/login', times: 1, httpStatus: 502 });
  await app.open();
  await expect(page.getByRole('alertdialog')).toContainText('自动登录失败');
  await page.getByRole('button', { name: '重试' }).click();
  await expect(page.getByText('陈宇航').first()).toBeVisible();
});

/**
 * Pairs a sign-out reply with the text it must put on screen. A row with a `button` needs one more
 * tap before the sign-in opens: status 408 is left through 重新登录, while status 1 shows the
 * platform's own `msg` and needs no tap.
 */
const replies = [
  { reply: { status: 1, msg: '系统维护中' }, text: '系统维护中' },
  { reply: { status: 401 }, text: '登录失效，请重新登录' },
  { reply: { status: 408 }, text: '账号在其他地点登录', button: '重新登录' },
  { reply: { status: 409 }, text: '您的密码已被修改,请重新登录!', button: '退出' },
];

for (const { reply, text, button } of replies) {
  // Playwright refuses two tests with the same title in a file, so the rows must differ in status.
  test(`signing out opens the sign-in even if the platform replies with status ${reply.status}`, async ({
    app,
    page,
  }) => {
    await app.open('/main/home');
    await app.disturb({ route: 'parents/user/signout', reply });
    await page.getByRole('button', { name: '我', exact: true }).click();
    await page.getByRole('button', { name: '退出登录' }).click();
    await expect(page.getByText(text)).toBeVisible();
    // Without `exact`, 退出 would also match 退出登录, because names are compared by substring.
    if (button) await page.getByRole('button', { name: button, exact: true }).click();
    await expect(page).toHaveURL(/single\/login/);
    await expect(page.locator('[name=account]')).toBeVisible();
  });
}

test('the app starts over if a reload fails to load the current screen', async ({ app, page }) => {
  await app.open('/main/home');
  // Aborts the first request after the reload and lets later ones through. The handler is added
  // once home has been opened, so only the reload meets the failure. The test taps nothing
  // afterwards: the app has to recover by itself.
  let isLost = false;
  await page.route('**/js/HomeScreen-*.js', (route) => {
    if (isLost) return route.continue();
    isLost = true;
    return route.abort();
  });
  await page.reload();
  await expect(page.getByText('陈宇航').first()).toBeVisible();
});

test('HTML is shown as plain text until the sanitiser has loaded, then formatted', async ({ app, page }) => {
  await page.route('**/js/purify*.js', (route) => route.abort());
  await app.open('/main/notice');
  await page.getByText('家长会通知').first().click();
  const text = page.locator('.rich');
  await expect(text).toContainText('家长会');
  // The text check above would pass for formatted HTML too. Only the absence of `p` elements
  // proves that the markup has not been rendered.
  await expect(text.locator('p')).toHaveCount(0);
  // No tap or reload follows, so the app must fetch the script again on its own and then replace
  // the text already shown.
  await page.unrouteAll();
  await expect(text.locator('p').first()).toBeVisible();
});

test('an app left open during a new release offers to reload, and reopens on the same screen', async ({
  app,
  page,
}) => {
  await app.open('/main/notice');
  await expect(page.getByRole('heading', { name: '家校通知' })).toBeVisible();
  // A server answers 404 for a script file that a new release has removed. That is an answer and
  // not a lost connection, hence the check below that 网络连接失败 stays hidden.
  await page.route('**/NoticeScreen-*', (route) => route.fulfill({ status: 404 }));
  await page.getByText('家长会通知').first().click();
  const dialog = page.getByRole('alertdialog');
  await expect(dialog).toContainText('应用已更新');
  await expect(page.getByText('网络连接失败')).toBeHidden();
  await dialog.getByRole('button', { name: '稍后' }).click();
  await expect(dialog).toHaveCount(0);
  // Postponing must not silence the offer for good: the next tap that needs the lost file has to
  // bring the dialog back.
  await page.getByText('家长会通知').first().click();
  await expect(dialog).toBeVisible();
  // The files must be reachable again before the restart, or the reopened app would run into the
  // same 404.
  await page.unrouteAll();
  await dialog.getByRole('button', { name: '重新打开' }).click();
  await expect(page.getByRole('heading', { name: '家校通知' })).toBeVisible();
  await page.getByText('家长会通知').first().click();
  await expect(page.locator('.rich')).toContainText('家长会');
});

test('a sub-app that fails to load returns to the main app, and opens at the next try', async ({ app, page }) => {
  await app.open('/main/home');
  await page.getByRole('button', { name: '切换孩子' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '陈诗涵' }).click();
  await page.route('**/module/pluvo/www/index.html*', (route) => route.abort());
  await page.getByRole('button', { name: '进入课程' }).click();
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
  // A count of zero demands that the failed frame is removed, since a merely hidden one would
  // still be counted.
  await expect(page.locator('iframe')).toHaveCount(0);
  await page.unrouteAll();
  await page.getByRole('button', { name: '进入课程' }).click();
  await expect(page.frameLocator('iframe').getByRole('navigation')).toBeVisible();
});

test('a sub-app that is opened just before its preloading fails shows no failure once it runs', async ({
  app,
  page,
}) => {
  // The promise runs its callback at once, so `fail` already holds `resolve` when the route is set
  // up. Calling it later releases the held request.
  let fail = () => {};
  const failing = new Promise<void>((resolve) => {
    fail = resolve;
  });
  const file = '**/module/pluvo/www/js/app.js*';
  // Holds the first request for the script until `fail()` is called, then aborts it. Because of
  // `times: 1`, a second request for the file gets through, which the sub-app needs in order to
  // start.
  await page.route(file, (route) => failing.then(() => route.abort()), { times: 1 });
  await app.open('/main/home');
  await page.getByRole('button', { name: '切换孩子' }).click();
  // Listen before the tap that causes the request, but await afterwards. Awaiting here would
  // block, as nothing has asked for the file yet.
  const preloading = page.waitForRequest(file);
  await page.getByRole('dialog').getByRole('button', { name: '陈诗涵' }).click();
  await preloading;
  await page.getByRole('button', { name: '进入课程' }).click();
  await expect(subAppIn(page).getByRole('img', { name: 'Marevo' })).toBeVisible();
  // The image has shown that the sub-app is open, so the preloading fails only now, while the
  // pupil is looking at it.
  fail();
  await expect(subAppIn(page).getByRole('navigation')).toBeVisible();
  await expect(subAppIn(page).getByText('网络连接失败')).toBeHidden();
});

test("the browser's back and forward buttons move through the app's screens", async ({ app, page }) => {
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

test("after navigating by typed URL, the browser's back button first closes the open question", async ({
  app,
  page,
}) => {
  await app.open('/main/home');
  await expect(page.getByText('陈宇航').first()).toBeVisible();
  await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
  // The card is hidden while its question is open. Its return after `goBack` therefore shows that
  // the question was closed and the exam screen stayed.
  const card = page.getByRole('button', { name: '第6题' });
  await card.click();
  await expect(card).toBeHidden();
  await page.goBack();
  await expect(card).toBeVisible();
});

test.describe('on a first start', () => {
  test.use({ signedInAs: 'newcomer' });

  test('the app asks for consent to the terms until it is given', async ({ app, page }) => {
    await app.open();
    const dialog = page.getByRole('alertdialog');
    await expect(dialog).toContainText('欢迎您使用Marevo！');
    await dialog.getByRole('button', { name: '不同意' }).click();
    await expect(dialog).toBeVisible();

    await dialog.getByRole('button', { name: '《Marevo用户服务协议与隐私政策》' }).click();
    await expect(page.getByText('一、我们收集的信息')).toBeVisible();
    // Start listening before the click, or the new window could open unnoticed.
    const outside = page.waitForEvent('popup');
    await page.getByRole('link', { name: '隐私政策全文' }).click();
    await (await outside).close();
    // The browser's back button closes the agreement without leaving the page.
    await page.evaluate(() => history.back());
    await expect(dialog).toHaveCount(1);

    // Without `exact`, 同意 would match 不同意 as well, and the click would fail on two buttons.
    await dialog.getByRole('button', { name: '同意', exact: true }).click();
    await page.reload();
    // Wait for the form first: `toBeHidden` would also pass on a page that has not finished
    // loading.
    await expect(page.locator('[name=account]')).toBeVisible();
    await expect(dialog).toBeHidden();
  });

  test('a parent can sign in although the storage is full, and can leave the page after signing out', async ({
    app,
    page,
  }) => {
    // Init scripts run before a document's own scripts, so this has to precede the first
    // navigation. From then on `setItem` throws for both localStorage and sessionStorage, as it
    // does when the quota is used up.
    await page.addInitScript(() => {
      Storage.prototype.setItem = () => {
        throw new DOMException('full', 'QuotaExceededError');
      };
    });
    // Puts a page before the app in the history, which is where the last `goBack` must arrive.
    await page.goto(`${app.origin}/page/html/disclaimers.html`);
    await expect(page.frameLocator('iframe').getByText('一、我们收集的信息')).toBeVisible();
    await app.open();
    await page.getByRole('alertdialog').getByRole('button', { name: '同意', exact: true }).click();
    await signIn(page);
    await page.getByRole('button', { name: '我', exact: true }).click();
    await page.getByRole('button', { name: '退出登录' }).click();
    await expect(page.locator('[name=account]')).toBeVisible();
    await page.goBack();
    await expect(page.getByText('再按一次退出程序.')).toBeVisible();
    // A parent who goes on instead must press twice again.
    await page.locator('[name=account]').click();
    // The tap on the field has cancelled the earlier press, so this one counts as the first again
    // and stays on the sign-in. The next one leaves.
    await page.goBack();
    await expect(page).toHaveURL(/single\/login/);
    await page.goBack();
    await expect(page).toHaveURL(/disclaimers/);
  });
});

test.describe('with nobody signed in', () => {
  test.use({ signedInAs: 'nobody' });

  test('a browser that is too old for the scripts shows what to do, after 20 seconds', async ({ app, page }) => {
    // The body is not valid JavaScript. The browser rejects the whole script, as an old one does
    // with syntax it cannot parse.
    await page.route('**/js/appStarter.js', (route) =>
      route.fulfill({ contentType: 'text/javascript', body: 'unknown syntax' }),
    );
    await app.open();
    const hint = page.getByText('一直打不开？请检查网络，或更新手机系统和浏览器后再试');
    await expect(hint).toBeHidden();
    // The delay runs as an animation, so moving its clock to 20,000 ms replaces the real wait.
    await page.evaluate(() =>
      document.getAnimations().forEach((animation) => {
        animation.currentTime = 20_000;
      }),
    );
    await expect(hint).toBeVisible();
  });

  // Holds the words for the title, the file to spoil, the way to spoil it and, if needed, the
  // sub-app to open directly. The unclosed `window.appConf = {` arrives as a file but is a syntax
  // error, so it sets nothing.
  const badStarts: [string, string, (route: Route) => Promise<void>, subApp?: string][] = [
    ['without its files', '**/js/app.js*', (route) => route.abort()],
    ['with a mistake in its settings', '**/js/conf.js', (route) => route.fulfill({ body: 'window.appConf = {' })],
    ["without a sub-app's own settings", '**/pluvo/www/js/conf.js', (route) => route.abort(), 'pluvo'],
  ];
  for (const [what, file, lose, subApp] of badStarts) {
    test(`a start ${what} offers to try again`, async ({ app, page }) => {
      await page.route(file, lose);
      await (subApp ? app.openSubApp(subApp) : app.open());
      await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible();
      await page.unrouteAll();
      await page.getByRole('button', { name: '重新加载' }).click();
      await expect(page.locator('[name=account]')).toBeVisible();
    });
  }

  test('a screen whose script cannot be loaded is loaded at the next try', async ({ app, page }) => {
    await app.open();
    await page.getByRole('button', { name: '密码登录' }).click();
    await page.route('**/js/ForgottenPasswordScreen-*.js', (route) => route.abort());
    const forgot = page.getByRole('button', { name: '忘记密码？' });
    await forgot.click();
    await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
    await page.unrouteAll();
    // The failed load must not be remembered: the same button has to request the script anew.
    await forgot.click();
    await expect(page).toHaveURL(/forgetPwd/);
  });
});
