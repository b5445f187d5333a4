/*
 * Uses the app by keyboard and checks that the focus is visible, goes where it is expected and
 * comes back after a dialog, a screen or a sub-app closes. `tabTo` is the base of most tests: it
 * moves as a user does and runs `expectVisibleFocus` at each stop, so a hidden stop on the way
 * fails the test too. `pickByKeys` builds on it to operate pickers with several wheels. The last
 * tests cover older browsers, lost focus and what screen readers announce.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './app';
import { putIntoPhone } from './phone';
import { subAppFrame, subAppIn } from './subApp';

/**
 * Playwright ignores `exact` for a regular expression, so it only affects names given as strings.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** Expects a focus ring on the focused element, and that the element is neither scrolled away nor covered. */
async function expectVisibleFocus(page: Page) {
  await expect
    .poll(() =>
      page.evaluate(() => {
        const focused = document.activeElement!;
        const { x, y, width, height } = focused.getBoundingClientRect();
        // Text fields are exempt from the outline, but must still be uncovered like the rest.
        const hasRing = focused.matches('input, textarea') || getComputedStyle(focused).outlineStyle !== 'none';
        // Outside the viewport `elementFromPoint` returns null, and `contains(null)` is false, so
        // an element that is scrolled away fails as a covered one does. Returning its HTML makes
        // the failure message show which element it was.
        return hasRing && focused.contains(document.elementFromPoint(x + width / 2, y + height / 2))
          ? 'visible'
          : focused.outerHTML;
      }),
    )
    .toBe('visible');
}

/** Presses Tab (or Shift+Tab) until the target has the focus, and checks at each stop that the focus is visible. */
async function tabTo(page: Page, target: Locator, key = 'Tab') {
  await expect(target).toBeVisible();
  // The limit keeps a focus trap or an unreachable target from looping for ever. At least one key
  // is pressed, even if the target has the focus already.
  for (let presses = 0; presses < 15; presses++) {
    await page.keyboard.press(key);
    await expectVisibleFocus(page);
    if (await target.evaluate((element) => element === document.activeElement)) return;
  }
  throw new Error(`${key} does not reach ${target}`);
}

/**
 * Opens a field's picker by keyboard, moves each wheel by its number of `steps` (down if
 * positive) and confirms. Returns the labels of the chosen options.
 */
async function pickByKeys(page: Page, field: Locator, steps: number[]) {
  await tabTo(page, field);
  await page.keyboard.press('Enter');
  const picked = [];
  for (const [index, count] of steps.entries()) {
    const wheel = page.locator('.van-picker-column').nth(index);
    // The tab stop of a wheel is its selected option, so the arrows continue from the current
    // value.
    await tabTo(page, wheel.locator('.van-picker-column__item--selected'));
    // A count of -2 presses ArrowUp twice, and 0 leaves the wheel as it is.
    for (let step = 0; step < Math.abs(count); step++) await page.keyboard.press(count > 0 ? 'ArrowDown' : 'ArrowUp');
    await expectVisibleFocus(page);
    // The label is read from the focused element, so the focus must have moved along with the
    // selection.
    picked.push(await page.locator(':focus').innerText());
  }
  // The confirm button comes before the wheels in the tab order, hence the way back.
  await tabTo(page, button(page, '确定'), 'Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(page.locator('.van-picker')).toHaveCount(0);
  await expect(field).toBeFocused();
  return picked;
}

test('a grade and a region are chosen by keyboard alone', async ({ app, page }) => {
  await app.open('/main/regChildStep1');
  const grade = button(page, /^年级/);
  expect(await pickByKeys(page, grade, [2, 1, 1])).toEqual(['高中', '高二', '文科']);
  await expect(grade).toContainText('高二文科');

  const region = button(page, /^所在地区/);
  // The names are taken from the wheels and not written down here, so the test does not depend on
  // the order of the regions.
  const [province, city] = await pickByKeys(page, region, [1, 1]);
  await expect(region).toContainText(new RegExp(`${province}.*${city}`));
});

test('a date is chosen by keyboard alone, including options that are scrolled out of view', async ({
  gallery,
  page,
}) => {
  // The fixed date makes the steps predictable: from 10 March 2026, one year on, two months back
  // and 15 days on give 25 January 2027.
  await page.clock.setFixedTime('2026-03-10T12:00:00');
  await gallery.open('forms');
  const field = button(page, /^请假日期/);
  expect(await pickByKeys(page, field, [1, -2, 15])).toEqual(['2027年', '1月', '25日']);
  await expect(field).toContainText(/2027\D0?1\D25/);
});

test("the arrows switch tabs, and Tab stays out of the other tabs' pages", async ({ app, page }) => {
  await app.open('/main/messageList');
  const tab = (name: string) => page.getByRole('tab', { name });
  await tabTo(page, tab('对话'));
  // The second press is beyond the last tab.
  for (const key of ['ArrowRight', 'ArrowRight']) await page.keyboard.press(key);
  await expect(tab('联系人')).toHaveAttribute('aria-selected', 'true');
  await expect(tab('联系人')).toBeFocused();
  // Each stop on the way must be visible, so a stop inside the page of another tab would fail
  // here.
  await tabTo(page, page.getByRole('tabpanel', { name: '联系人' }).getByRole('button').first());
});

test('Tab turns to the next item of a question', async ({ app, page }) => {
  await app.open('/main/stuWQDo?ids=2011&aeid=10122491088&wrongID=882113');
  const second = page.getByRole('group', { name: '小题2' });
  await tabTo(page, second);
  await expect(page.getByText('左右滑动切换小题')).toContainText('2/3');
  // The item must be almost fully in view, so a turn that stops halfway is not enough.
  await expect(second).toBeInViewport({ ratio: 0.99 });
});

test('Space and Enter tick a checkbox', async ({ app, page }) => {
  await putIntoPhone(page, "{ 'SharePlugin.share': () => {} }");
  await app.open('/main/wrongQuestion');
  await button(page, /数学/).click();
  await button(page, '打印错题本').click();
  const all = page.getByRole('checkbox', { name: /全选/ });
  // `press` focuses the checkbox first, so no click is involved.
  await all.press('Space');
  await expect(all).toBeChecked();
  await all.press('Enter');
  await expect(all).not.toBeChecked();
});

test("the photo viewer's first tab stop closes it", async ({ gallery, page }) => {
  await gallery.open('photos');
  await button(page, '从第四张开始').press('Enter');
  const viewer = page.getByRole('dialog', { name: '图片' });
  await expect(viewer).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(button(page, '关闭')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(viewer).toHaveCount(0);
});

test('the focus ring also shows in browsers without :focus-visible, and not after a tap', async ({ app, page }) => {
  // A browser drops a rule whose selector it does not know. Renaming the pseudo-class in each
  // stylesheet therefore has the effect of a browser without it.
  await page.route('**/*.css', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replaceAll(':focus-visible', ':unknown') });
  });
  await app.open('/main/home');
  await tabTo(page, button(page, '陈宇航 切换孩子'));
  const tab = button(page, '我');
  // A click does focus the button, but only keyboard use may show the ring.
  await tab.click();
  await expect(tab).toBeFocused();
  await expect(tab).toHaveCSS('outline-style', 'none');
});

test('the focus moves to the title when the focused element disappears', async ({ app, page }) => {
  await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
  await button(page, '第1题 未答').press('Enter');
  // The button that was pressed belongs to the screen just left, so the focus needs a new place,
  // or it would fall back to the body.
  await expect(page.getByRole('heading', { name: /^第1题/, level: 1 })).toBeFocused();
  await button(page, '返回').press('Enter');
  await expect(button(page, '第1题 未答')).toBeVisible();
  await expect(page.getByRole('heading', { level: 1 })).toBeFocused();
});

test('an open sub-app takes the focus from the main app, and gives it back when it closes', async ({ app, page }) => {
  await app.open('/main/selvo');
  const opener = button(page, /考点查补/);
  await opener.press('Enter');
  const back = subAppIn(page).getByRole('button', { name: '返回' });
  await expect(back).toBeVisible();
  // Seen from the main document, focus anywhere inside a sub-app is focus on its frame.
  await expect(subAppFrame(page)).toBeFocused();
  // Even a direct call must not move the focus to a button that the sub-app covers.
  await opener.focus();
  await expect(opener).not.toBeFocused();
  await back.press('Enter');
  await expect(opener).toBeFocused();
});

test("screen readers announce a dialog's text and a new chat message", async ({ app, page }) => {
  await app.open('/main/tutor');
  await button(page, /周雅琴/).click();
  await expect(page.getByText('我把讲解发到错题本里了')).toHaveCount(1);
  await page.getByRole('textbox', { name: '消息' }).fill('谢谢老师');
  await button(page, '发送').click();
  // The reply must stand in a status region exactly once, with at least one character after the
  // colon.
  await expect(page.getByRole('status').filter({ hasText: /^周老师：./ })).toHaveCount(1);

  await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
  await button(page, '提交').click();
  await expect(page.getByRole('alertdialog')).toHaveAccessibleDescription(/提交/);
});
