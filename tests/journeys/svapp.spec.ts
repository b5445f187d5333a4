/*
 * Follows pupils through a sub-app: diagnosis and treatment, practice, purchases, a study plan and
 * messages. The first test enters from the main app, so it looks everything up inside the frame
 * from `subAppIn`, with `onScreen` and `tapThrough` as helpers. The tests under `standalone` start
 * with nobody signed in, open the sub-app as the page itself and sign in first. Within a test the
 * steps build on each other, so dropping one usually leaves the next without its screen.
 */
import type { FrameLocator } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';
import { subAppIn } from './subApp';

/**
 * Skips pages marked `inert`, so a button of the same name on a covered screen is not tapped by
 * mistake.
 */
const onScreen = (svapp: FrameLocator) => svapp.locator('.page:not([inert])').first();

/** Answers each exercise by tapping the matching entry of `options`, then opens the report. */
async function tapThrough(svapp: FrameLocator, stage: string, options: (string | RegExp)[]) {
  // The index starts at 0 and the heading at 1. Three options give 1/3, 2/3 and 3/3, and in the
  // last round 2 < 2 is false, so 看报告 is tapped instead of 下一题.
  for (const [index, option] of options.entries()) {
    // Waiting for the number keeps the next tap from landing on the previous exercise while the
    // screen changes.
    await expect(svapp.getByRole('heading', { name: `${stage}（${index + 1}/${options.length}）` })).toBeVisible();
    // `exact` only affects strings. Playwright ignores it for a pattern such as /^A /, which
    // matches by the start of the name.
    await onScreen(svapp).getByRole('button', { name: option, exact: true }).click();
    await expect(onScreen(svapp).getByText('教师点拨')).toBeVisible();
    await svapp.getByRole('button', { name: index < options.length - 1 ? '下一题' : '看报告' }).click();
  }
}

test("a pupil goes through a knowledge point's diagnosis, treatment and final check", async ({ app, page }) => {
  await app.open('/main/selvo');
  await page.getByRole('button', { name: /考点查补/ }).click();
  // A frame locator is resolved at each use, so it can be created before the frame has loaded.
  const svapp = subAppIn(page);
  const point = svapp.getByRole('article').filter({ hasText: '多边形的内角和' });
  await point.getByRole('button', { name: /自主会诊/ }).click();
  await svapp.getByRole('button', { name: '中等' }).click();
  await tapThrough(svapp, '自主会诊', ['C 六边形', 'B 39', 'A 68']);
  await expect(svapp.getByText('自主会诊评级：中等')).toBeVisible();

  await svapp.getByRole('button', { name: '前往对症治疗' }).click();
  await svapp.getByRole('button', { name: '开始治疗（内角和公式）' }).click();
  // Set right before the answer that is to fail, because `times: 1` is used up by the first
  // request to this route. The `msg` must come back in brackets in the text below, and the same
  // exercise must accept a second tap.
  await app.disturb({ route: 'selvo/assess/post', times: 1, reply: { status: 1, msg: '系统繁忙' } });
  await onScreen(svapp).getByRole('button', { name: 'C 六边形' }).click();
  await expect(svapp.getByText('第1题没有交上，请重新作答（系统繁忙）')).toBeVisible();
  await onScreen(svapp).getByRole('button', { name: 'C 六边形' }).click();
  await svapp.getByRole('button', { name: '下一题' }).click();
  // This exercise has no option to tap. The pupil types an answer, submits it and then grades it,
  // which is why `tapThrough` does not fit here.
  await onScreen(svapp).getByRole('button', { name: '文字' }).click();
  await svapp.getByRole('textbox').fill('原式 = 2x − 5 = 1');
  await svapp.getByRole('button', { name: '确定' }).click();
  await svapp.getByRole('button', { name: '提交答案' }).click();
  await svapp.getByRole('button', { name: '满分' }).click();
  await svapp.getByRole('button', { name: '提交评分' }).click();
  await expect(onScreen(svapp).getByText('思路清晰，答得很好！')).toBeVisible();
  await svapp.getByRole('button', { name: '看报告' }).click();

  await svapp.getByRole('button', { name: '前往提分检测' }).click();
  // Nothing below depends on the score, so the option starting with A will do, whatever its text.
  await tapThrough(svapp, '提分检测', [/^A /, /^A /, /^A /]);
  await expect(svapp.getByRole('heading', { name: '查补概况' })).toBeVisible();
  await svapp.getByRole('button', { name: '返回' }).click();
  // Going back from the report has to lead to the treatment and not into the finished check.
  await expect(svapp.getByRole('heading', { name: '对症治疗', exact: true })).toBeVisible();
});

test.describe('standalone', () => {
  test.use({ signedInAs: 'nobody' });

  test('a pupil without the course is offered it, and unlocks it with a prepaid card', async ({ app, page }) => {
    await app.openSubApp('svapp');
    await page.getByRole('button', { name: '登录' }).click();
    await signInPupil(page, 'chenzimo');
    // The sign-in must have finished before the next line changes the address, or its own
    // navigation could override that one.
    await page.waitForURL(/tabs/);
    // Keeps the address up to `#` and replaces the route behind it. Only the fragment changes, so
    // the document is not reloaded.
    await page.goto(`${page.url().split('#')[0]}#/point`);
    // The locator is looked up anew at each use, so it serves both taps: the first leads to the
    // offer, the second, after the card is redeemed, to the treatment.
    const treatment = page
      .getByRole('article')
      .filter({ hasText: '长方形的面积' })
      .getByRole('button', { name: /对症治疗/ });
    await treatment.click();
    await page.getByRole('button', { name: '课程卡激活课程' }).click();
    await page.getByPlaceholder('请输入课程卡卡号').fill('MV20260001');
    await page.getByPlaceholder('请输入课程卡密码').fill('888888');
    await page.getByRole('button', { name: '确定' }).click();
    await treatment.click();
    await expect(page.getByRole('heading', { name: '对症治疗', exact: true })).toBeVisible();
  });

  test('a pupil practises the knowledge points of two sections, and views the results of a finished chapter', async ({
    app,
    page,
  }) => {
    await app.openSubApp('svapp');
    await page.getByRole('button', { name: '登录' }).click();
    await signInPupil(page, 'chenyuhang');
    // The same lookup as `onScreen`, which takes only a frame, whereas here the sub-app is the
    // page itself.
    const screen = page.locator('.page:not([inert])').first();
    const strengthening = page.getByRole('article').filter({ hasText: '逐个强化本章的考点' });
    await strengthening.getByRole('button', { name: /角平分线的性质/ }).click();
    for (const [index, label] of ['下一题', '下一题', '看报告'].entries()) {
      await expect(page.getByRole('heading', { name: `考点强化（${index + 1}/3）` })).toBeVisible();
      await screen.getByRole('button', { name: /^A / }).click();
      await page.getByRole('button', { name: label }).click();
    }
    await expect(page.getByText('本章考点强化概况')).toBeVisible();
    await expect(page.getByRole('heading', { name: '角平分线的性质' })).toBeVisible();
    await page.getByRole('button', { name: '下一小节' }).click();
    // The pupil goes back before the last answer arrives. Home shows the section as finished all the same.
    for (const [index, label] of ['下一题', '下一题', '返回'].entries()) {
      await expect(page.getByRole('heading', { name: `考点强化（${index + 1}/3）` })).toBeVisible();
      // Delays just the third answer, so that 返回 is tapped while it is still on its way. Set
      // before the loop, the single use would be spent on the first answer.
      if (label === '返回') await app.disturb({ route: 'selvo/passer/post', times: 1, delay: 2000 });
      await screen.getByRole('button', { name: /^A / }).click();
      await page.getByRole('button', { name: label }).click();
    }
    // The assertion keeps polling, which gives the delayed answer time to arrive.
    await expect(strengthening.getByRole('button', { name: /线段的垂直平分线/ })).toContainText('已完成');

    await page.goto(`${page.url().split('#')[0]}#/studyGrade`);
    // The anchor keeps out a chapter whose name merely ends in 三角形, such as 全等三角形.
    await page.getByRole('button', { name: /^三角形 已完成/ }).click();
    await page.getByRole('button', { name: '考点强化' }).click();
    await page
      .getByRole('button', { name: /得分率/ })
      .first()
      .click();
    await page.getByRole('button', { name: '答题详情' }).click();
    await expect(page.getByText('点击题号查看解析')).toBeVisible();
  });

  test('a pupil buys a plan with a coupon and coins', async ({ app, page }) => {
    await app.openSubApp('svapp');
    await page.getByRole('button', { name: '登录' }).click();
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: '我的' }).click();
    await page.getByRole('button', { name: '服务计划' }).click();
    await page.getByRole('button', { name: '选择服务计划' }).click();
    await page.getByRole('button', { name: /季度/ }).click();
    await page.getByRole('button', { name: '立即购买' }).click();
    await page.getByRole('button', { name: '优惠券' }).click();
    await page.getByPlaceholder('请输入优惠码').fill('MAREVO20');
    await page.getByRole('button', { name: '使用' }).click();
    await page.getByRole('button', { name: '确定' }).click();
    await expect(page.getByText('¥279')).toBeVisible();
    await page.getByRole('button', { name: '确认支付' }).click();
    await expect(page.getByText('购买成功')).toBeVisible();
    // Looks the purchase up in the records, because the success message alone would not show that
    // it was kept.
    await page.getByRole('button', { name: '服务计划' }).click();
    await page.getByRole('button', { name: '购买记录' }).click();
    await expect(page.getByText('86.50')).toBeVisible();
    await expect(page.getByRole('article').filter({ hasText: '数学服务计划（季度）' })).toBeVisible();
  });

  test('a pupil creates a study plan that ends next week, and practises a knowledge point', async ({ app, page }) => {
    await app.openSubApp('svapp');
    await page.getByRole('button', { name: '登录' }).click();
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: '学习计划' }).click();
    await page.getByRole('button', { name: '创建学习计划' }).click();
    await page.getByRole('button', { name: /计划结束日期/ }).click();
    // 86,400,000 ms make one day, so this is the same time of day a week ahead, barring a clock
    // change.
    const end = new Date(Date.now() + 7 * 86_400_000);
    // `getMonth` counts from 0, hence the + 1: July is 6 and becomes 7月. The names are matched
    // exactly, as 1日 would otherwise also match 11日 and 31日.
    for (const part of [`${end.getFullYear()}年`, `${end.getMonth() + 1}月`, `${end.getDate()}日`]) {
      // Dispatch the click directly, because the option may be scrolled out of the wheel's view.
      await page.getByRole('button', { name: part, exact: true }).dispatchEvent('click');
    }
    await page.getByRole('button', { name: '确定' }).click();
    // The plan ends at 23:59, so it has 8 days left, but 7 from 23:59 on. Count before and after saving, because that moment may fall in between.
    const daysLeft = () => Math.ceil((end.setHours(23, 59, 0, 0) - Date.now()) / 86_400_000);
    // `setHours` changes `end` itself, which is why the date parts are read before. Calling it
    // again sets the same time. At noon, 7 days and 11:59 hours remain, and `Math.ceil` makes that
    // 8.
    const daysBefore = daysLeft();
    await page.getByRole('button', { name: '保存' }).click();
    await expect(page.getByRole('heading', { name: '学习计划', exact: true })).toBeVisible();
    // Accepts the count from before or after saving. If it drops from 8 to 7 meanwhile, the
    // pattern is ^(8|7)天$, whose anchors rule out 18天.
    await expect(page.getByText(new RegExp(`^(${daysBefore}|${daysLeft()})天$`)).first()).toBeVisible();

    await page.getByRole('button', { name: '所有考点' }).click();
    await page.getByRole('button', { name: /^全等三角形 .*共4个考点/ }).click();
    await page.getByRole('button', { name: /^勾股定理典型例题 / }).click();
    await expect(page.getByRole('heading', { name: '勾股定理典型例题（1/5）' })).toBeVisible();
  });

  test('a pupil asks the tutor and answers a letter', async ({ app, page }) => {
    await app.openSubApp('svapp');
    await page.getByRole('button', { name: '登录' }).click();
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: /^导师服务 ?1$/ }).click();
    // Both conversations name their text box 消息, so this locator is used again for the letter
    // further down.
    const field = page.getByRole('textbox', { name: '消息' });
    await field.fill('第三题为什么要作辅助线？');
    await page.getByRole('button', { name: '发送' }).click();
    await expect(page.getByRole('article').filter({ hasText: '辅助线' })).toBeVisible();
    // A message can be listed while it is still being sent. Only when the status has gone is it
    // over, and the test may leave the screen.
    await expect(page.getByRole('status', { name: /等待发送|正在发送/ })).toBeHidden();
    await page.getByRole('button', { name: '返回' }).click();
    // `exact` rejects a name that still carries the 1 from the beginning, so opening the
    // conversation must have cleared it.
    await expect(page.getByRole('button', { name: '导师服务', exact: true })).toBeVisible();

    await page.getByRole('button', { name: '我的', exact: true }).click();
    await page.getByRole('button', { name: '我的消息' }).click();
    await page.getByRole('button', { name: /陈诗涵/ }).click();
    // Contains `<3` and `<b>`, which would be taken for markup if the text were parsed as HTML.
    // The list at the end must show every character.
    await field.fill('当 x<3 且 y>2 时，a<b>c 对吗');
    await page.getByRole('button', { name: '发送' }).click();
    await expect(page.getByRole('article').filter({ hasText: '当 x<3' })).toBeVisible();
    await expect(page.getByRole('status', { name: /等待发送|正在发送/ })).toBeHidden();
    await page.goBack();
    await expect(page.getByRole('button', { name: '陈诗涵 当 x<3 且 y>2 时，a<b>c 对吗' })).toBeVisible();
  });
});
