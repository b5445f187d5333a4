/*
 * Exercises shared components, mostly on the gallery's sample pages: question swiping, cleaning
 * and parsing of HTML, the time picker, pull to refresh and protection against double taps.
 * Replies are replaced through `disturb` before the component asks for them, and the result is
 * read from the rendered page. Where timing is the point, a test waits for one exact event and
 * then acts at once.
 */
import type { Locator } from '@playwright/test';
import { expect, test, type Gallery } from './app';
import { drag } from './gestures';

/**
 * Opens the gallery's questions page. Waits for the sample child's classroom account
 * to load, because the page's components need it for requests.
 */
async function openQuestions(gallery: Gallery) {
  // The wait is set up before the page opens, because a reply that arrives earlier would be
  // missed.
  const account = gallery.page.waitForResponse(/GetBvUserInfoBySSK/);
  await gallery.open('questions');
  await account;
}

test('swiping through a shared paper wraps around at its end and recovers from a failed request', async ({
  gallery,
  page,
}) => {
  await openQuestions(gallery);
  await page.getByText('分享的试卷').click();
  await page.getByRole('button', { name: '第1题', exact: true }).click();
  const first = page.getByText('已知二次函数');
  await expect(first).toBeInViewport();

  // This comes after the first question is shown, so the failure hits a question that is loaded
  // later, and hits it only once.
  await gallery.disturb({ route: 'dsapi/resource/exerciseDetail', httpStatus: 500, times: 1 });
  const failure = page.waitForResponse((response) => response.status() === 500);
  // Dragging to the right goes back one question, so from the first one it leads to the last.
  await drag(page, first, 200, 0);
  const last = page.getByText('下列现象属于物理变化的有');
  await expect(last).toBeInViewport();
  // The next drag must come after the failure. Otherwise the question might still be loading, and
  // the recovery would go untested.
  await failure;

  await drag(page, last, 200, 0);
  // This question failed while being preloaded, and is requested again when it is reached.
  await expect(page.getByText('Tom got up late')).toBeInViewport();
});

test('an exercise with several items splits the screen, and its HTML is sanitised', async ({ gallery, page }) => {
  const question = [{ text: '<i>略</i>' }];
  // Wraps the text in 30 nested copies of one tag, which is far deeper than the page is expected
  // to keep.
  const nest = (tag: string, attributes = '') => `${`<${tag} ${attributes}>`.repeat(30)}多层${`</${tag}>`.repeat(30)}`;
  const nested = [
    ...['columns: 2', 'padding: 1%; color: white', 'display: grid; justify-self: center; max-width: 100%'].map(
      (style) => nest('fieldset', `style="${style}"`),
    ),
    nest('ruby'),
  ];
  await gallery.disturb({
    route: 'dsapi/resource/exerciseDetail',
    times: 1,
    reply: {
      status: 0,
      data: {
        id: 9101,
        type: '4',
        text:
          '<p style="color: red">题干：若 a<b 且 c>0</p><a href="/img/icon.svg">出处</a><a href="/img/icon.svg"><audio src="/a.mp3"></audio></a><img src="/img/icon.svg" style="width: 900px" onload="document.title = 1"><iframe src="/"></iframe>' +
          `<svg width="40" height="40"><a href="${gallery.origin}/img/icon.svg"><rect id="deviceBridge" width="40" height="40" /></a></svg>` +
          `${nested.join('')}<map name="all"><area shape="default" href="/"></map><math href="/"><mi href="/">x</mi></math>`,
        item: [
          { type: '3', text: '第一问<i style="position: fixed; inset: 0; z-index: 9999"></i>', question },
          { type: '3', text: '第二问', question },
        ],
      },
    },
  });
  await openQuestions(gallery);
  await page.getByText('一道题').click();
  const stem = page.getByText('题干');
  await expect(stem).toHaveAttribute('style', 'color: red');
  // The comparison `a<b 且 c>0` looks like a `b` tag to a parser, but has to stay readable as text.
  await expect(stem).toHaveText('题干：若 a<b 且 c>0');
  const picture = page.locator('.rich img');
  // The inline width and the `onload` handler must be gone, and a missing description is filled
  // in.
  expect(await picture.evaluate((image) => image.outerHTML)).toBe('<img src="/img/icon.svg" alt="图片">');
  await expect(page.locator('iframe')).toHaveCount(0);
  await expect(page.locator('map')).toHaveCount(0);
  expect(await page.locator('.rich math').evaluate((formula) => formula.outerHTML)).toBe('<math><mi>x</mi></math>');
  // Browsers expose elements with an id as properties of `window`. If the id on the `rect` were
  // kept, `window.deviceBridge` would be that element, and code that looks for the bridge would
  // find it.
  expect(await page.evaluate(() => window.deviceBridge)).toBeUndefined();
  // There are three nested fieldsets and one nested ruby, so no text may be lost when the nesting
  // is cut down.
  await expect(page.getByText('多层')).toHaveCount(4);
  // The second nest had `padding: 1%; color: white`, and only the colour may remain.
  await expect(page.getByText('多层').nth(1)).toHaveAttribute('style', 'color: white;');
  // Of the 30 nested ruby tags, 8 are left.
  await expect(page.locator('.rich ruby')).toHaveCount(8);
  // A text link, a link within an SVG and a link around a sound must each open beside the app, and
  // not replace it.
  for (const link of [page.getByText('出处'), page.locator('.rich rect'), page.locator('.rich .voice-content')]) {
    const beside = page.waitForEvent('popup');
    await link.click();
    await (await beside).close();
  }

  // The first item contains an element styled to cover the whole screen. Turning to the second
  // item also shows that it does not get in the way.
  await drag(page, page.getByText('第一问'), -200, 0);
  await expect(page.getByText('第二问')).toBeInViewport();
  const divider = page.getByRole('separator');
  const before = (await divider.boundingBox())!.y;
  await drag(page, divider, 40, -150);
  // A precision of -1 allows a difference of less than 5, so the divider must have moved up
  // between 145 and 155 pixels.
  expect(before - (await divider.boundingBox())!.y).toBeCloseTo(150, -1);
  // The drag also went 40 pixels sideways, which must not turn the items.
  await expect(page.getByText('第二问')).toBeInViewport();
});

test('malformed HTML tags are parsed as leniently as in a browser, in a question and in a plain-text line', async ({
  app,
  gallery,
  page,
}) => {
  // Combines a doubled quote, a quote inside a style, attributes without quotes, paragraphs that
  // are never closed and a comparison that resembles a tag.
  const faulty =
    '甲<img src="/img/icon.svg""><span style="font-family:"宋体;">乙</span><img src=/img/icon.svg width=100">x=3<p>(2) a<b 且 c>0<p contenteditable>丙';
  // The optional white space covers both ways of showing the text: paragraphs on lines of their
  // own, and a single line.
  const words = /^甲乙x=3\s*\(2\) a<b 且 c>0\s*丙$/;
  await gallery.disturb({
    route: 'dsapi/resource/exerciseDetail',
    times: 1,
    reply: { status: 0, data: { id: 9101, type: '4', text: faulty, item: [{ type: '3', text: '第一问' }] } },
  });
  await openQuestions(gallery);
  await page.getByText('一道题').click();
  // Two images and two paragraphs make four, so no faulty tag may be dropped or swallow the next
  // one.
  await expect(page.locator('.rich', { hasText: words }).locator('img, p')).toHaveCount(4);

  await app.disturb({
    route: 'dsapi/news/listMsg',
    reply: { status: 0, data: { list: [{ _id: 1, message: faulty }] } },
  });
  await app.open('/main/systemMessage');
  await expect(page.getByText(words)).toBeVisible();
});

test('the time picker takes the value of a wheel that is still spinning', async ({ gallery, page }) => {
  await gallery.open('pickers');
  await page.getByText('学习时间').click();
  await page.getByRole('tab', { name: '时间' }).click();
  await drag(page, page.getByRole('button', { name: '2', exact: true }), 0, -100);
  // There is deliberately no wait after the drag, because the button has to be pressed while the
  // wheel still moves.
  await page.getByRole('button', { name: '确定' }).click();
  // The pattern takes hours from 01 to 29, so a result of 00 fails.
  await expect(page.getByText(/ (0[1-9]|1\d|2\d):00"$/)).toBeVisible();
});

test('an empty list can be pulled to refresh', async ({ gallery, page }) => {
  await gallery.open('list');
  await page.getByText('第 1 次课堂练习').waitFor();
  for (const total of ['500', '7']) await page.getByRole('button', { name: total, exact: true }).click();
  const nothing = page.getByText('暂无数据');
  await nothing.waitFor();
  // The list has no rows to take hold of, so the pull starts on the text that says it is empty.
  await drag(page, nothing, 0, 150);
  await expect(page.getByText('加载中')).toBeVisible();
});

test.describe('a double tap', () => {
  test.use({ hasTouch: true, isMobile: true, viewport: { width: 360, height: 640 } });

  test('does no more than its first tap, also with reduced motion', async ({ app, page }) => {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    const button = (name: string | RegExp) => page.getByRole('button', { name });

    /** Taps twice in one place, at `part` of the button's width. The second tap comes as soon as `next` has appeared or gone. */
    async function tapTwice(first: Locator, next: Locator, state: 'visible' | 'detached', part = 0.5) {
      await first.tap({ trial: true });
      // The place is measured once, before the first tap. Raw touches there reach whatever lies
      // under the finger, even if the button has gone by the second tap.
      const { x, y, width, height } = (await first.boundingBox())!;
      const tap = () => page.touchscreen.tap(x + width * part, y + height / 2);
      await tap();
      await next.waitFor({ state });
      await tap();
    }

    await app.open('/main/personInfo');
    await tapTwice(button('注销账号'), button('确定'), 'visible', 0.7);
    // 取消 can only be tapped if the dialog is still open, so the second tap must not have closed
    // it.
    await button('取消').tap();

    await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
    await button(/^第5题/).tap();
    await tapTwice(button('下一题'), button('提交'), 'visible');
    await button('提交').tap();
    // The button closes its own dialog, so the second tap comes as soon as it has gone and falls
    // on the screen below.
    await tapTwice(button('继续做'), button('继续做'), 'detached');
    await button('保存').tap();
    // The second tap must not have selected an answer that lay under the dialog.
    await expect(button(/^D −/)).toHaveAttribute('aria-pressed', 'false');
  });
});
