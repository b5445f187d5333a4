/*
 * Exercises zor in the places where it can run: on its own, inside the main app and inside another
 * sub-app. When embedded, it is reached through `subAppIn`; otherwise the test drives `page`
 * directly. Where a phone plugin is needed, `putIntoPhone` supplies a replacement before the app
 * is opened, and the payment replacements call the server's notification address themselves. Tests
 * that need another user switch `signedInAs` for their whole group and sign in through the form.
 * Many checks concern state that must outlast a step, such as memberships, orders, play counts and
 * the history.
 */
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';
import { putIntoPhone } from './phone';
import { subAppFrame, subAppIn } from './subApp';

test('a parent opens zor for a child, and back returns to the main app', async ({ app, page }) => {
  await app.open('/main/home');
  // Home must have been shown before the next route opens, because the end of this test goes back
  // to it.
  await expect(page.getByRole('button', { name: '切换孩子' })).toBeVisible();
  await app.open('/main/buyIntroduce365');
  // Waits until home has been left, so that the next tap lands on the new screen.
  await expect(page.getByRole('button', { name: '切换孩子' })).toBeHidden();
  await page.getByRole('button', { name: '同步微课' }).click();
  const zor = subAppIn(page);
  await zor.getByRole('button', { name: /八年级上册 数学/ }).click();
  await expect(zor.getByRole('heading', { name: '数学 八年级上册' })).toBeVisible();
  await zor.getByRole('button', { name: '返回' }).first().click();
  // The inner screen must be gone before the double tap, because `evaluate` accepts only one
  // matching 返回 button.
  await expect(zor.getByRole('heading', { name: '数学 八年级上册' })).toHaveCount(0);
  // Tap back twice at once: the second tap must not also go back in the main app.
  await zor.getByRole('button', { name: '返回' }).evaluate((button: HTMLElement) => [button.click(), button.click()]);
  await expect(subAppFrame(page)).toHaveCount(0);
  // The main app is still on the screen that zor was opened from, so the second tap had no effect
  // on it.
  await expect(page).toHaveURL(/buyIntroduce365/);
  // Check that the closed sub-app has left no history entry, which would swallow one press of the browser's back button.
  await page.evaluate(() => history.back());
  await expect(page).toHaveURL(/main\/home/);
});

test('a weak point in a report opens a locked lesson; the membership unlocks the lesson and its quiz', async ({
  app,
  page,
}) => {
  // Slow, because both the main app and zor have to start.
  test.slow();
  // The first plugin only records the address that should be opened. The second reports the
  // payment to the server at once, with the order text appended as further query parameters.
  await putIntoPhone(
    page,
    `{
    'SecondWebViewPlugin.show': (address) => { window.openedApp = address; },
    'PaymentPlugin.pay': (order) => fetch('/academy/index.php?r=pay/notifyCourse&' + order),
  }`,
  );
  await app.open('/main/home');
  await page.getByRole('button', { name: '切换孩子' }).click();
  await page.getByRole('dialog', { name: '选择孩子' }).getByRole('button', { name: '陈诗涵' }).click();
  await app.open('/main/learningRecord');
  await page.getByRole('radio', { name: '数学' }).click();
  await page.getByRole('button', { name: /生成/ }).first().click();
  await page.getByRole('button', { name: /函数的单调性/ }).click();
  // Resolves as soon as the recorded address is not empty. The address is relative, so the origin
  // is put in front of it, and zor then opens in this same page.
  const opened = await page.waitForFunction(() => (window as { openedApp?: string }).openedApp);
  await page.goto(`${app.origin}/${await opened.jsonValue()}`);

  const lesson = page.getByRole('button', { name: /函数的单调性：概念讲解/ });
  await lesson.click();
  await page.getByRole('button', { name: '免费体验30天' }).click();
  await page.getByRole('button', { name: '知道了' }).click();
  const untilWhen = page.getByText(/月\d+日到期/);
  // Remembers the expiry date of the free trial. After the payment the test only asks for a
  // different text, so it does not depend on the day on which it runs.
  const freeUntil = await untilWhen.innerText();
  await page.getByRole('button', { name: '立即续费' }).click();
  await page.getByRole('button', { name: '确认支付' }).click();
  await expect(untilWhen).not.toHaveText(freeUntil);
  await page.getByRole('button', { name: '返回' }).last().click();

  // The same locator is looked up afresh here. Before the trial and the payment this tap led to
  // the offer, and now it must lead to the lesson with its quiz.
  await lesson.click();
  await page.getByRole('button', { name: '开始小测' }).click();
  await expect(page.getByRole('heading', { name: /^1\/\d/ })).toBeVisible();
});

test.describe('standalone', () => {
  // Nobody is signed in at the start, so each test in this group goes through the login or
  // registration form.
  test.use({ signedInAs: 'nobody' });

  // The third value names the button to tap and also selects the text to expect. For 我的收藏 the
  // first comparison fails and the second holds, so 向左滑动 is expected. The parent's row matches
  // neither and falls through to a child's name.
  for (const [account, name, own] of [
    ['lizhiqiang', '李志强', '我的微课'],
    ['chenyuhang', '陈宇航', '我的收藏'],
    ['13800138000', '林晓梅', '孩子 陈宇航'],
  ] as const) {
    // The name in the title keeps the three generated tests apart, since Playwright rejects
    // duplicate titles in a file.
    test(`${name} signs in and sees the home screen for their role`, async ({ app, page }) => {
      await app.openSubApp('zor');
      await signInPupil(page, account);
      await expect(page.getByText(name, { exact: true })).toBeVisible();
      await page.getByRole('button', { name: own }).click();
      await expect(
        page.getByText(own === '我的微课' ? /共被收藏/ : own === '我的收藏' ? '向左滑动' : '陈诗涵'),
      ).toBeVisible();
    });
  }

  test('a parent reaches the homework of children whose names differ between the two platforms', async ({
    app,
    page,
  }) => {
    // Has to be in place before zor is opened, so that the first reply is already changed.
    await page.route(/system\/getRelevance/, async (route) => {
      const response = await route.fetch();
      // Change the children's names and remove their school stages, so that zor has to
      // ask the academy platform to match them to its accounts.
      const body = (await response.text())
        .replace(/"name":"陈/g, '"name":"小')
        .replace(/"schoolTypeID":\d/g, '"schoolTypeID":null');
      // Status and headers are taken from the real response, and only the body is replaced.
      await route.fulfill({ response, body });
    });
    await app.openSubApp('zor');
    await signInPupil(page, '13800138000');
    await page.getByRole('button', { name: /^孩子/ }).click();
    // The child is looked up under the name from before the replacement.
    await page.getByRole('dialog').getByText('陈诗涵').click();
    await page.getByRole('button', { name: '今日作业' }).click();
    await expect(page.getByRole('button', { name: /牛顿第二定律练习/ })).toBeVisible();
  });

  test('a parent who registers without a child gets a new child account, despite a lost reply', async ({
    app,
    page,
  }) => {
    await app.openSubApp('zor');
    await page.getByRole('button', { name: '注册新账号' }).click();
    await page.getByRole('textbox', { name: '手机/邮箱' }).fill('13911112222');
    await page.locator('[name=new-password]').fill('secret12');
    await page.locator('[name=repeated-password]').fill('secret12');
    await page.getByRole('button', { name: '下一步' }).click();
    await expect(page.getByText('请选择身份')).toBeVisible();
    await page.getByRole('radio', { name: '家长' }).click();
    await page.getByRole('button', { name: '下一步' }).click();
    await page.locator('[name=code]').fill('246810');
    await page.getByRole('button', { name: '注册' }).click();
    await page.locator('[name=name]').fill('古丽·买买提');
    // The server creates the child, but the reply is lost and the follow-up check fails too.
    await page.route(/user\/verifyBinding/, async (route) => {
      // Lets the server handle the request first, which creates the child. Aborting without this
      // would test a request that never arrived.
      await route.fetch();
      // Added only now, so that earlier sign-in calls pass, and before the abort, so that the
      // follow-up check is caught. With `times: 1` a later check succeeds again.
      await page.route(/SigninBySsk/, (look) => look.abort(), { times: 1 });
      await route.abort();
    });
    // The outer route stays active, so another verifyBinding call would lose its reply too. The
    // second tap can only succeed if the app finds the child that already exists.
    await page.getByRole('button', { name: '下一步' }).click();
    await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
    await page.getByRole('button', { name: '下一步' }).click();
    // The new child has no school yet.
    await page.getByRole('button', { name: '学校' }).click();
    await page.getByRole('button', { name: '确定' }).click();
    await page.getByLabel('青禾实验学校').check();
    await page.getByRole('button', { name: '确定' }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await expect(page.getByRole('button', { name: '孩子 新同学' })).toBeVisible();
    // The server has kept the parent's name, although it is no valid nickname.
    await app.openSubApp('zor');
    // Without `exact`, 我 would match every button whose name contains that character.
    await page.getByRole('button', { name: '我', exact: true }).click();
    await expect(page.getByText('古丽·买买提')).toBeVisible();
    await page.goto(`${app.origin}/module/zor/www/#/main/setChild`);
    await page.getByRole('button', { name: '取消关联' }).click();
    await page.getByRole('button', { name: '确定' }).click();
    await expect(page.getByText('取消成功')).toBeVisible();
    await expect(page.getByRole('button', { name: '取消关联' })).toHaveCount(0);
  });
});

test.describe('a parent of several children', () => {
  test.use({ signedInAs: 'nobody' });

  test('opens a system message for the child that it is about, and changes the password', async ({ app, page }) => {
    await app.openSubApp('zor');
    await signInPupil(page, '13800138000');
    await page.getByRole('button', { name: '消息' }).click();
    await page.getByRole('button', { name: '系统消息' }).click();
    await page.getByRole('button', { name: /^考试成绩/ }).click();
    // Accepts both parameters in either order. The uid is what shows that the message was opened
    // for the right child, and listening starts before the tap so that the request is not missed.
    const asked = page.waitForRequest(/examinationID=912.*uid=62002|uid=62002.*examinationID=912/);
    await page.getByRole('button', { name: '点击前往' }).click();
    await asked;

    await page.goto(`${app.origin}/module/zor/www/#/main/myInfo`);
    await page.getByRole('button', { name: '我的密码' }).click();
    await page.locator('[name=password]').fill('Marevo2026');
    await page.locator('[name=new-password]').fill('secret12');
    await page.locator('[name=repeated-password]').fill('secret12');
    await page.getByRole('button', { name: '提交' }).click();
    await expect(page.getByText('设置成功')).toBeVisible();
    await expect(page).toHaveURL(/main\/myInfo/);
  });
});

test('a teacher sends a notice to a class, and a parent reads it', async ({ app, page, browser }) => {
  // `browser.newPage` creates a separate context, so the teacher's session here and the parent's
  // in `page` do not mix.
  const phone = await browser.newPage();
  await phone.goto(`${app.origin}/module/zor/www/`);
  await signInPupil(phone, 'lizhiqiang');
  await phone.getByRole('button', { name: '消息' }).click();
  await phone.getByRole('button', { name: '通知' }).click();
  await phone.getByRole('button', { name: '发通知' }).click();
  await phone.locator('[name=title]').fill('明天带圆规');
  await phone.getByLabel('正文').fill('数学课要用。');
  await phone.getByRole('button', { name: /通知对象/ }).click();
  await phone.getByLabel('八年级（3）班').check();
  await phone.getByRole('dialog').getByRole('button', { name: '完成' }).click();
  // The search is limited to the main area, because the dialog has a 完成 button of its own, tapped
  // one step earlier.
  await phone.getByRole('main').getByRole('button', { name: '完成' }).click();
  // The notice must be listed for the teacher before the parent looks for it.
  await expect(phone.getByRole('button', { name: /明天带圆规/ })).toBeVisible();

  await app.open('/main/notice');
  await page.getByRole('button', { name: /明天带圆规/ }).click();
  await expect(page.getByText('李老师发布于')).toBeVisible();
});

test.describe('a pupil', () => {
  test.use({ signedInAs: 'nobody' });

  test('pays to renew the membership', async ({ app, page }) => {
    await putIntoPhone(
      page,
      `{ 'PaymentPlugin.pay': (order) => fetch('/academy/index.php?r=pay/notifyCourse&' + order) }`,
    );
    await page.goto(`${app.origin}/module/zor/www/#/single/login`);
    await signInPupil(page, 'chenyuhang');
    await expect(page).toHaveURL(/main\/home/);
    await page.goto(`${app.origin}/module/zor/www/#/main/buyIntroduce365`);
    await page.getByRole('button', { name: '立即续费' }).click();
    await page.getByRole('button', { name: '确认支付' }).click();
    await expect(page).toHaveURL(/buyIntroduce365/);
    await page.goto(`${app.origin}/module/zor/www/#/main/mineOrder`);
    // Counts only visible matches, so that the same text on a hidden screen does not add to the
    // single order.
    await expect(page.getByText('365VIP服务').filter({ visible: true })).toHaveCount(1);
  });

  test("pays for help with questions only once, although the payment's result is unknown", async ({ app, page }) => {
    // Counts the call, tells the server that the trade is paid, and then rejects. The server thus
    // knows about the payment while the app sees a failure. The count lives in `window`, so it
    // would be lost if the page were reloaded.
    await putIntoPhone(
      page,
      `{
      'PaymentPlugin.payTrade': async ({ tradeNo }) => {
        window.payments = (window.payments ?? 0) + 1;
        await fetch('/academy/index.php?r=pay/notifyHelp&tradeNo=' + tradeNo);
        throw { resultStatus: 8000 };
      },
    }`,
      { packageType: 0 },
    );
    await page.goto(`${app.origin}/module/zor/www/#/single/login`);
    await signInPupil(page, 'chenyuhang');
    await expect(page).toHaveURL(/main\/home/);
    await page.goto(`${app.origin}/module/zor/www/#/main/stuCorrectRecord`);
    await page.getByRole('button', { name: /^第十二章 全等三角形/ }).click();
    await page.getByRole('button', { name: /^第1题/ }).click();
    await page.getByRole('button', { name: '获得帮助' }).first().click();
    await page.getByRole('button', { name: '立即支付' }).click();
    await page.getByRole('button', { name: '知道了' }).click();
    // The second tap must discover that the trade has been paid and show the lesson without
    // calling the plugin again. A second call would raise `payments` from 1 to 2 and fail the last
    // check.
    await page.getByRole('button', { name: '立即支付' }).click();
    await expect(page.getByRole('button', { name: /勾股定理：例题讲解/ }).first()).toBeVisible();
    await expect(page.getByRole('button', { name: '获得帮助' })).toHaveCount(0);
    expect(await page.evaluate(() => (window as { payments?: number }).payments)).toBe(1);
  });

  test('unlocks locked lessons with a prepaid card', async ({ app, page }) => {
    await app.openSubApp('zor');
    await signInPupil(page, 'chenyuhang');
    // A locator is resolved on each use, so it can be defined before the lesson is on the screen.
    // The first tap leads to the card form, the second to the lesson itself.
    const lesson = page.getByRole('button', { name: /分数乘法：概念讲解/ });
    await page.getByRole('button', { name: '学段' }).click();
    await page.getByRole('dialog').getByText('小学').click();
    await page.getByRole('tab', { name: '按知识点' }).click();
    await page.getByRole('button', { name: '数学' }).click();
    await lesson.click();

    await page.locator('[name=card]').fill('MV20260001');
    await page.locator('[name=card-password]').fill('888888');
    await page.getByRole('button', { name: '确定兑换' }).click();
    await page.getByRole('button', { name: '知道了' }).click();
    await lesson.click();
    await expect(page.getByRole('heading', { name: '分数乘法：概念讲解' })).toBeVisible();
  });

  test("takes a lesson's quiz, reviews an answer, and returns to the lesson", async ({ app, page }) => {
    await app.openSubApp('zor');
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: /八年级上册 数学/ }).click();
    await page.getByRole('button', { name: /三角形的边：概念讲解/ }).click();
    await page.getByRole('button', { name: '开始小测' }).click();
    // Choosing an answer moves on by itself: the next heading is 2/4 without a tap on 下一题.
    await page.getByRole('button', { name: 'C 3，4，5' }).click();
    // Questions 2 and 3 are passed without an answer, which leads to question 4 and its 提交 button.
    // Waiting for each heading keeps a tap from hitting the previous question.
    for (const place of ['2/4', '3/4']) {
      await expect(page.getByRole('heading', { name: place })).toBeVisible();
      await page.getByRole('button', { name: '下一题' }).click();
    }
    await page.getByRole('button', { name: '提交' }).click();
    await page.getByRole('button', { name: '第1题 正确' }).click();
    await expect(page.getByText('我的答案').first()).toBeVisible();
    await page.getByRole('button', { name: '返回' }).first().click();
    // The quiz was removed from the history, so going back skips it.
    await page.getByRole('button', { name: '返回' }).first().click();
    await expect(page.getByRole('heading', { name: '三角形的边：概念讲解' })).toBeVisible();
  });
});

test.describe('inside the main app', () => {
  test.use({ signedInAs: '13800138002' });

  test('a locked lesson plays once the free trial has been started', async ({ app, page }) => {
    // The configuration is loaded when the app starts, so the route must be registered before
    // `app.open`.
    await page.route('**/js/conf.js', async (route) => {
      const response = await route.fetch();
      // The assignment is added at the end, where `appConf` already exists and nothing later in
      // the script can undo it. The line break keeps it from being swallowed by a comment on the
      // last line.
      await route.fulfill({ response, body: `${await response.text()}\nwindow.appConf.courseCentre = 1;` });
    });
    await app.open('/main/home');
    await page.getByRole('button', { name: '课程中心' }).click();
    await page.getByRole('button', { name: '更多课程' }).click();
    await page.getByRole('button', { name: /八年级数学同步微课/ }).click();
    const zor = subAppIn(page);
    await zor.getByRole('tab', { name: '按知识点' }).click();
    await zor.getByRole('button', { name: '数学' }).click();
    const lesson = zor.getByRole('button', { name: /概念讲解/ }).first();
    await lesson.click();
    await zor.getByRole('button', { name: '免费体验30天' }).click();
    await zor.getByRole('button', { name: '知道了' }).click();
    // Goes back to the list, where the play count is read before the lesson is played.
    await zor.getByRole('button', { name: '返回' }).first().click();
    // `parseInt` stops at the first character that is no digit, so 12次 gives 12 and 13次 is
    // expected afterwards. `exact` matters there, since 13次 is also part of 113次.
    const plays = parseInt(await lesson.getByText(/^\d+次$/).innerText());
    await lesson.click();
    await expect(zor.getByRole('heading', { name: '播放微课' })).toBeVisible();
    // Limits the search to the screen on top, since covered screens can have a 返回 button as well.
    await zor.locator('main:not([inert])').getByRole('button', { name: '返回' }).click();
    await expect(lesson.getByText(`${plays + 1}次`, { exact: true })).toBeVisible();
  });
});

test.describe('inside Dremo', () => {
  test.use({ signedInAs: 'nobody' });

  test('a locked lesson opens the course offer for its school stage', async ({ app, page }) => {
    await app.openSubApp('dremo');
    await signInPupil(page, 'chenshihan');
    await page.getByRole('button', { name: 'Zor', exact: true }).click();
    const zor = subAppIn(page);
    await zor.getByRole('tab', { name: '按知识点' }).click();
    await zor.getByRole('button', { name: '数学' }).click();
    await zor
      .getByRole('button', { name: /概念讲解/ })
      .first()
      .click();
    // The test never touches this choice, so the offer must have preselected the stage itself.
    await expect(zor.getByRole('radio', { name: '高中' })).toBeChecked();
  });
});
