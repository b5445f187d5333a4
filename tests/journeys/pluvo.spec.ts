/*
 * Runs the Pluvo course app in a frame of the main app and on its own, where a pupil signs in. The
 * framed tests first select the senior child, then read the frame's content through `subAppIn` and
 * check that it is gone through `subAppFrame`. Faults are set up with `app.disturb` just before
 * the tap that opens Pluvo, so that they meet its sign-in request. The standalone tests start
 * signed out, and cover buying the course and the first screen of pupils from three school stages.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { addAddress } from './address';
import { expect, test } from './app';
import { subAppFrame, subAppIn } from './subApp';

/** On home, selects the child in senior school, whose course is in Pluvo. */
async function showSenior(page: Page) {
  await page.getByRole('button', { name: '切换孩子' }).click();
  await page.getByRole('dialog', { name: '选择孩子' }).getByRole('button', { name: '陈诗涵' }).click();
}

test('the main app opens a Pluvo screen for the selected child, and going back closes Pluvo', async ({ app, page }) => {
  await app.open('/main/home');
  await showSenior(page);
  await page.getByRole('button', { name: '全网排名' }).click();
  await expect(subAppIn(page).getByRole('heading', { name: '排行榜' })).toBeVisible();
  // A locator does not tell the frame's address, so the frame itself is looked up. `page.frames()`
  // does not wait; the heading checked above ensures that the frame is there.
  const pluvo = page.frames().find((one) => one.url().includes('module/pluvo'))!;
  expect(pluvo.url()).toMatch(/#\/main\/userRank$/);
  await subAppIn(page).getByRole('button', { name: '返回' }).first().click();
  await expect(subAppFrame(page)).toHaveCount(0);

  await page.getByRole('button', { name: '进入课程' }).click();
  // `exact` is needed because a name given as a string otherwise matches any button that contains
  // it.
  await subAppIn(page).getByRole('button', { name: '我的', exact: true }).click();
  await expect(subAppIn(page).getByRole('button', { name: '陈诗涵' })).toBeVisible();
  // The phone's back key also closes the sub-app's frame.
  await page.evaluate(() => history.back());
  await expect(subAppFrame(page)).toHaveCount(0);
  await expect(page).toHaveURL(/main\/home/);
});

test('a rejected session shows an error, and the parent can retry', async ({ app, page }) => {
  await app.open('/main/home');
  await showSenior(page);
  // With `times: 1` the disturbance is used up by the first sign-in. The reload below then gets
  // the platform's own reply and can reach the course's home.
  await app.disturb({ route: 'selvo/user/login', times: 1, reply: { status: 0, ssk: 'another' } });
  await page.getByRole('button', { name: '进入课程' }).click();
  await expect(subAppIn(page).getByText('登录已失效,请重新登录')).toBeVisible();
  await subAppIn(page).getByRole('button', { name: '重新加载' }).click();
  await expect(subAppIn(page).getByRole('button', { name: '首页' })).toBeVisible();
});

test("the parent can close Pluvo when the child's session has expired", async ({ app, page }) => {
  await app.open('/main/home');
  await showSenior(page);
  // This refusal is not limited by `times`, unlike the one in the test above, so the way out is to
  // close Pluvo and not to retry.
  await app.disturb({ route: 'selvo/user/login', reply: { status: 401 } });
  await page.getByRole('button', { name: '进入课程' }).click();
  await expect(subAppIn(page).getByText('登录已失效，请重新启动应用')).toBeVisible();
  await subAppIn(page).getByRole('button', { name: '关闭' }).click();
  await expect(subAppFrame(page)).toHaveCount(0);
  // The frame has left no history entry that would swallow the next press of the browser's back button.
  await page.evaluate(() => history.back());
  await expect(page.getByText(/再按一次/)).toBeVisible();
});

test.describe('standalone', () => {
  test.use({ signedInAs: 'nobody' });

  // `sees` is the heading of the first screen after signing in. `leaves` lists the buttons to tap,
  // in this order, to sign out: the senior pupil has to open '我的' first, while the others sign out
  // from the first screen.
  const pupils = [
    { account: 'chenxiaoman', stage: '小学', sees: '小学学段的课程正在建设中', leaves: ['退出登录'] },
    { account: 'chenyuhang', stage: '初中', sees: '初中学段的课程正在建设中', leaves: ['退出登录'] },
    { account: 'chenshihan', stage: '高中', sees: '总复习课程', leaves: ['我的', '退出登录'] },
  ];

  test('a pupil asks a parent to buy the course, then buys it with a prepaid card', async ({ app, page }) => {
    await app.openSubApp('pluvo');
    await signInPupil(page);
    await expect(page).toHaveURL(/main\/home/);
    // Changing only the hash moves to the offer page without loading the document again, so the
    // app keeps running with what it holds in memory.
    await page.evaluate(() => {
      location.hash = '#/main/buyIntroduce';
    });
    await expect(page.getByRole('heading', { name: '授课名师' })).toBeVisible();
    // A locator is resolved again at each use, so `buy` serves for the request to the parent, for
    // the purchase and for the final check that the button is gone.
    const buy = page.getByRole('button', { name: '购买课程', exact: true }).last();
    await buy.click();
    await page.getByRole('button', { name: '向家长发送购买课程申请' }).click();
    await expect(page.getByText('购买课程申请发送成功')).toBeVisible();
    await page.getByRole('button', { name: '知道了' }).click();

    await buy.click();
    await page.getByRole('button', { name: '课程卡激活课程' }).click();
    await addAddress(page);
    await page.getByRole('button', { name: '确认支付' }).click();
    await page.getByLabel('课程卡号', { exact: true }).fill('MV20260001');
    await page.getByLabel('密码', { exact: true }).fill('888888');
    await page.getByRole('button', { name: '确定购买' }).click();
    await expect(page).toHaveURL(/main\/home/);
    await page.evaluate(() => {
      location.hash = '#/main/buyIntroduce';
    });
    // The heading has to appear first. `toBeHidden` also passes when nothing matches, so on a page
    // that is still loading it would prove nothing.
    await expect(page.getByRole('heading', { name: '授课名师' })).toBeVisible();
    await expect(buy).toBeHidden();
  });

  for (const { account, stage, sees, leaves } of pupils) {
    test(`a ${stage} pupil reaches the right screen after signing in and at the next start`, async ({ app, page }) => {
      await app.openSubApp('pluvo');
      // The wrong password comes first to show that a refused attempt leaves the form usable for
      // the right one.
      await signInPupil(page, account, 'wrong');
      await expect(page.getByText('账号或密码错误')).toBeVisible();
      await signInPupil(page, account);
      await expect(page.getByRole('heading', { name: sees })).toBeVisible();
      // Leaving for a blank page ends the running app. The next start then has only the browser's
      // storage to go by, and must reach the same screen without a sign-in.
      await page.goto('about:blank');
      await app.openSubApp('pluvo');
      await expect(page.getByRole('heading', { name: sees })).toBeVisible();
      for (const name of leaves) await page.getByRole('button', { name, exact: true }).click();
      // Use `last()`, because the previous sign-in form may still be sliding out.
      await expect(page.locator('[name=password]').last()).toHaveValue('');
    });
  }
});
