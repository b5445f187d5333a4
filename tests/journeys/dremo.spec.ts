/*
 * Drives the course sub-app in a browser, once embedded in the main app and otherwise standalone.
 * The embedded test reaches it through a tile and looks inside its frame, while the standalone
 * tests begin signed out and go through the sign-in form. Each journey then runs on one page, so
 * every step depends on the screen the previous one left. Most checks read what the pupil sees; a
 * few read requests, where the screen can't show which exam was loaded or what was handed in.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test, type App } from './app';
import { subAppFrame, subAppIn } from './subApp';

// Each entry becomes its own describe block, so the same journey runs once at 360 × 640 and once
// at 1280 × 800. The key is only used in the title.
for (const [device, viewport] of Object.entries({
  phone: { width: 360, height: 640 },
  'landscape tablet': { width: 1280, height: 800 },
})) {
  test.describe(`on a ${device}`, () => {
    test.use({ viewport });

    test('the tile opens the textbook courses, and back returns to the main app', async ({ app, page }) => {
      await app.open('/main/home');
      await page.getByRole('button', { name: '数学同步课程' }).click();
      const dremo = subAppIn(page);
      await expect(dremo.getByRole('button', { name: '数学 人教版 八年级上册' })).toBeVisible();
      await dremo.getByRole('button', { name: '返回' }).first().click();
      // A count of zero demands that the frame has left the DOM. A frame that was merely hidden
      // would fail here.
      await expect(subAppFrame(page)).toHaveCount(0);
    });
  });
}

test.describe('standalone', () => {
  test.use({ signedInAs: 'nobody' });

  test('a junior pupil signs in; a parent is rejected', async ({ app, page }) => {
    await app.openSubApp('dremo');
    await signInPupil(page, '13800138000');
    await expect(page.getByText('身份不符，登录无效')).toBeVisible();
    // There is no reload after the rejected account, so the sign-in form must still be usable
    // after a refusal.
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: '我的' }).click();
    await expect(page.getByRole('button', { name: /陈宇航/ })).toBeVisible();
    // Names match as substrings by default. `exact` keeps longer button names that contain these
    // two characters from matching too.
    await page.getByRole('button', { name: '学习', exact: true }).click();
    await page.getByRole('button', { name: '直播课表' }).click();
    await expect(page.getByText('一次函数的图象与性质')).toBeVisible();
  });

  test('a pupil unlocks a course with a prepaid card', async ({ app, page }) => {
    await app.openSubApp('dremo');
    await signInPupil(page, 'chenshihan');
    await page.getByRole('button', { name: 'Querlo.赢' }).click();
    // A locator is looked up afresh on each use, so this one serves both for the click and, after
    // the purchase, for the check that the button is gone.
    const buy = page.getByRole('button', { name: '购买课程' });
    await buy.click();
    await page.getByText('课程卡激活课程').click();
    await page.getByLabel('课程卡号').fill('MV20260001');
    await page.getByRole('textbox', { name: '密码' }).fill('wrong');
    await page.getByRole('button', { name: '确定购买' }).click();
    await expect(page.getByText('课程卡号或密码错误')).toBeVisible();
    // Only the password is filled in again. The second attempt therefore also needs the form to
    // have kept the card number after the refusal.
    await page.getByRole('textbox', { name: '密码' }).fill('888888');
    await page.getByRole('button', { name: '确定购买' }).click();
    await expect(page.getByText('已加入课程学习')).toBeVisible();
    await expect(buy).toHaveCount(0);
  });
});

test.describe('a textbook course', () => {
  test.use({ signedInAs: 'nobody' });

  /** The exercise on screen. Its neighbours are rendered too, but inert. */
  const exercise = (page: Page) => page.locator('.page:not([inert])');

  // Signs in and stops at the chapter's list of levels. It must run first in a test, because the
  // describe block starts without a signed-in user.
  async function openChapter(app: App, page: Page) {
    await app.openSubApp('dremo');
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: '教材同步' }).click();
    await page.getByRole('button', { name: '数学 人教版 八年级上册' }).click();
    await page.getByRole('button', { name: '第十三章 实数' }).click();
  }

  test('a pupil completes a level with a second try at one question, and continues from its result', async ({
    app,
    page,
  }) => {
    // `next` searches the whole page, but `choose` only the exercise on screen: a neighbour may
    // offer an option with the same name, and a click on a locator with two matches fails.
    const next = () => page.getByRole('button', { name: '下一题' }).click();
    const choose = (name: string) => exercise(page).getByRole('button', { name }).click();
    await openChapter(app, page);
    await page.getByRole('button', { name: '无理数：概念理解' }).click();
    await page.getByRole('button', { name: '识别' }).click();

    // This question takes two options, so choosing doesn't submit it and the button has to be
    // tapped. In the questions after it, the choice itself counts as the answer.
    await choose('B π');
    await choose('C √2');
    await page.getByRole('button', { name: '提交答案' }).click();
    await next();
    await choose('A 3');
    await expect(page.getByText('答案错误，你还有一次做题机会')).toBeVisible();
    // The second try uses up the last chance, and only then is the reference answer expected.
    await choose('B 4');
    await expect(exercise(page).getByText('参考答案B')).toBeVisible();
    await next();
    await choose('错误');
    await next();
    await choose('A a');
    await next();
    // The last question is submitted without entering anything, and the pupil then awards the
    // score. Both taps stay within the active exercise.
    await page.getByRole('button', { name: '提交答案' }).click();
    await exercise(page).getByRole('button', { name: '满分' }).click();
    await exercise(page).getByRole('button', { name: '提交评分' }).click();
    await page.getByRole('button', { name: '完成练习' }).click();

    await expect(page.getByText('闯关成功！')).toBeVisible();
    await page.getByRole('button', { name: '查看报告' }).click();
    // All five count as correct: the one with two options, the one solved at the second try, two
    // answered by a single choice, and the one the pupil gave full marks.
    await expect(page.getByText('正确：5道')).toBeVisible();
    await page.getByRole('button', { name: '下一关' }).click();
    await expect(page.getByRole('timer')).toBeVisible();
    // Going back once skips the report and the previous level.
    await page.getByRole('button', { name: '返回' }).first().click();
    await page.getByRole('button', { name: '确定' }).click();
    await expect(page.getByRole('heading', { name: '第十三章 实数' })).toBeVisible();
  });

  test('a unit challenge survives a reload, and ends at its report', async ({ app, page }) => {
    await openChapter(app, page);
    await page.getByRole('button', { name: /限时挑战/ }).click();
    await page.getByRole('button', { name: '再次挑战' }).click();
    await page.getByRole('button', { name: '开始闯关' }).click();
    await exercise(page).getByRole('button', { name: 'B π' }).click();
    await page.getByRole('button', { name: '下一题' }).click();
    await expect(page.getByRole('heading', { name: '2 / 8' })).toBeVisible();
    // The heading may change before everything that follows the step to question 2 is done, and
    // nothing on screen marks that moment, hence a fixed pause before the reload.
    await page.waitForTimeout(300);
    await page.reload();

    await expect(page.getByRole('heading', { name: '2 / 8' })).toBeVisible();
    await page.getByRole('button', { name: '答题卡' }).click();
    // Starts listening before the taps, as a request sent earlier would be missed. It is awaited
    // only after the confirmation, because awaiting it here would block the test before anything
    // is sent.
    const handedIn = page.waitForRequest(/SaveAnswers/);
    await page.getByRole('button', { name: '提交试卷' }).last().click();
    // The message includes the minutes left, so the steps since the start of the challenge must
    // reach this point while the clock shows 29.
    await expect(page.getByText(/还剩余29分钟，经系统检测，您尚有题目未完成/)).toBeVisible();
    await page.getByRole('button', { name: '确定交卷' }).click();
    // The body is form-encoded with JSON in its `data` field: `data=%7B%22save%22%3A1%7D` would
    // become `{ save: 1 }`.
    const sent = JSON.parse(new URLSearchParams((await handedIn).postData()!).get('data')!);
    expect(sent).toMatchObject({ save: 1, sceneID: '', teachCourseRecordID: 20011 });
    // The id differs between runs, so the test only requires a positive number.
    expect(sent.exam.answerExamID).toBeGreaterThan(0);
    await expect(page.getByRole('heading', { name: '单元报告' })).toBeVisible();
  });
});

test.describe('chapter tests', () => {
  test.use({ signedInAs: 'nobody' });

  test('a pupil takes the test of a chapter, and takes it again from the list and from its report', async ({
    app,
    page,
  }) => {
    const button = (name: string | RegExp) => page.getByRole('button', { name });
    // Hands in a test without answering anything. Waiting for "1 / 5" first makes sure that a new
    // test is open, since the button names alone could match a screen that is still being left.
    const handIn = async () => {
      await expect(page.getByRole('heading', { name: '1 / 5' })).toBeVisible();
      await button('答题卡').click();
      await expect(page.getByRole('heading', { name: '答题卡' })).toBeVisible();
      await button('提交试卷').last().click();
      await button('确定交卷').click();
      // Accepts both 同步测试报告 and 同步测评报告 as the title, and nothing longer.
      await expect(page.getByRole('heading', { name: /^同步测[试评]报告$/ })).toBeVisible();
    };
    await app.openSubApp('dremo');
    await signInPupil(page, 'chenyuhang');
    await button('同步测评').click();
    await button(/^数学 ?按教材/).click();
    await button(/第十三章 实数/).click();
    await handIn();

    await button('返回').first().click();
    await button('再测一次').click();
    await expect(page.getByText('平面直角坐标系')).toBeVisible();
    // The array is evaluated from left to right, so the listener exists before the tap that
    // triggers the request. The id comes from the query: `?examID=7` would give the string "7".
    const [examID] = await Promise.all([
      page.waitForRequest(/examDetail/).then((request) => new URL(request.url()).searchParams.get('examID')),
      button('开始测试').click(),
    ]);
    await handIn();

    const [another] = await Promise.all([
      page.waitForRequest(/examDetail/).then((request) => new URL(request.url()).searchParams.get('examID')),
      button('再测一次').click(),
    ]);
    // Taking the test again from its report must load another exam, not reopen the one just handed
    // in.
    expect(another).not.toBe(examID);
    await handIn();
    // Going back skips the test overviews, answer sheets and older reports.
    await button('返回').first().click();
    await expect(page.getByRole('heading', { name: '数学同步测评' })).toBeVisible();
  });
});
