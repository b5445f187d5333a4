/*
 * Journeys about messages: notifications pushed to a phone, the chat with a tutor, and notices
 * from the school. Tests that need a phone call `onPhone` before they open the app, because init
 * scripts take effect from the next page load. The faked phone keeps a scheduled notification on
 * `window`, where `openHomeworkMessage` reads its text, and a `tapNotification` event passes the
 * notification's data to the app's click callback. Each test gets its own `app` and `page` from
 * the fixtures and shares nothing with the others through this module.
 */
import type { Page } from '@playwright/test';
import { fakeDevice } from '../fakeDevice';
import { expect, test, type App } from './app';
import { drag, untilStill } from './gestures';

/** Fakes a phone with notifications. Dispatch the event `tapNotification` to tap the latest one. */
async function onPhone(page: Page) {
  await page.addInitScript(fakeDevice);
  await page.addInitScript(() => {
    // By `DOMContentLoaded`, deferred and module scripts of the page have run, so the listeners
    // they added for `deviceready` hear the event.
    document.addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('deviceready')));
    const bridge = window.deviceBridge!;
    // Keeps the earlier `exec`, so that calls to other services still reach it after the
    // replacement below.
    const { exec } = bridge;
    bridge.services!.push('LocalNotificationPlugin');
    bridge.exec = (success, failure, service, action, args) => {
      if (service !== 'LocalNotificationPlugin') return exec(success, failure, service, action, args);
      // Registers the callback and doesn't call it yet. The data is read at the time of the tap,
      // not at registration, so the app may register before a notification exists.
      if (action === 'onClick')
        window.addEventListener('tapNotification', () => success((window as any).notification.data));
      // A later notification overwrites the earlier one, which is why a tap concerns the latest.
      // Only the first argument is kept.
      if (action === 'schedule') Object.assign(window, { notification: args[0] });
    };
  });
}

/** Pushes a notification and taps it, then opens the system message that links to the homework of 陈诗涵, who is not the selected child. */
async function openHomeworkMessage(app: App, page: Page) {
  // The push is inside the retried block, so a push that produced no notification is sent again
  // instead of merely being waited for.
  await expect(async () => {
    await app.push({
      content: { mtype: 1, content: { typeName: '作业提醒', message: '<p>陈诗涵有新的数学作业</p>' } },
    });
    // The pushed message is HTML in a `<p>`, but the notification must show it as plain text.
    expect(await page.evaluate(() => (window as any).notification?.text)).toBe('陈诗涵有新的数学作业');
  }).toPass();
  await page.evaluate(() => window.dispatchEvent(new Event('tapNotification')));
  await page.getByRole('button', { name: /陈诗涵有新的数学作业/ }).click();
  await expect(page).toHaveURL(/main\/homework/);
}

test('a pushed message opens the homework of the child it is about', async ({ app, page }) => {
  await onPhone(page);
  await app.open('/main/home');
  const child = page.getByRole('button', { name: '切换孩子' });
  // Precondition of the journey: the selected child is 陈宇航, so the message about 陈诗涵 has to cause
  // a switch.
  await expect(child).toContainText('陈宇航');
  await openHomeworkMessage(app, page);
  await page.goBack();
  const message = page.getByRole('button', { name: /陈诗涵有新的数学作业/ });
  await expect(message).toBeVisible();
  // `toBeHidden` also passes when nothing matches, so the check above first proves that the
  // message is on screen.
  await expect(message.getByLabel('未读')).toBeHidden();
  await page.goBack();
  await expect(child).toContainText('陈诗涵');

  // Two steps back led from the homework past the message to home. Forward returns to the message.
  await page.goForward();
  await message.press('ArrowLeft');
  await page.getByRole('button', { name: '删除作业提醒' }).last().click();
  await expect(page.getByText('删除成功')).toBeVisible();
  await page.reload();
  // Wait for another reminder before counting. A list that is still loading has no messages at all
  // and would pass the check for zero.
  await expect(page.getByRole('button', { name: /作业提醒/ }).first()).toBeVisible();
  await expect(message).toHaveCount(0);
});

test('an open form keeps its child after a message about another child was opened', async ({ app, page }) => {
  await onPhone(page);
  // Covered screens stay in the document but are inert. This picks the one on top, so that equal
  // buttons underneath don't match.
  const screen = page.locator('main:not([inert])');
  await app.open('/main/home');
  await page.getByText('成长档案').click();
  await screen.getByRole('button', { name: /班级职务/ }).click();
  await screen.getByRole('button', { name: '自主上报' }).click();
  await screen.getByLabel('主题').fill('学习委员');
  await screen.getByLabel('描述').fill('每天收发作业');
  await screen.getByRole('button', { name: /^时间/ }).click();
  await page.getByRole('button', { name: '确定' }).click();

  await openHomeworkMessage(app, page);
  // The homework and the message lie above the form, so it takes two steps back to uncover it. The
  // fields aren't filled again: submitting must work with what was entered before.
  await page.goBack();
  await expect(screen.getByRole('button', { name: /陈诗涵有新的数学作业/ })).toBeVisible();
  await page.goBack();
  await screen.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText('发布成功')).toBeVisible();
  await expect(screen.getByRole('button', { name: '删除学习委员' })).toBeVisible();
  await page.goBack();
  // The test above shows that the same message switches the child when opened from home. With a
  // form open, 陈宇航 must stay selected.
  await expect(page.getByRole('button', { name: '切换孩子' })).toContainText('陈宇航');
});

test('a parent sends a tutor a voice message and a photo, and can resend a failed one after a restart', async ({
  app,
  page,
}) => {
  test.slow();
  await onPhone(page);
  await app.open('/main/tutor');
  await page.getByRole('button', { name: /周雅琴/ }).click();
  await expect(page.getByText('我把讲解发到错题本里了')).toBeInViewport();

  await page.getByRole('button', { name: '语音', exact: true }).click();
  const record = page.getByRole('button', { name: '录音' });
  // `mouse.down` presses wherever the pointer is and waits for nothing, so the button must have
  // stopped moving before the pointer is placed on it.
  await untilStill(record);
  await record.hover();
  await page.mouse.down();
  // Holds the button until the timer shows two seconds, because the length of the recording
  // depends on when the button is released.
  await expect(page.getByText('0:02', { exact: true })).toBeVisible();
  await page.mouse.up();
  await expect(page.getByRole('button', { name: /播放语音 \d+"/ })).toBeInViewport();
  await expect(page.getByRole('article').getByText(/听到了/)).toBeInViewport();

  // Only one upload fails, so the first attempt gets the failure mark and the later resend can
  // succeed.
  await app.disturb({ route: 'alioss', httpStatus: 500, times: 1 });
  // Start waiting before the click, or the chooser could open unnoticed.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '图片', exact: true }).click();
  await (await chooser).setFiles('sample-platform/files/answer-1.jpg');
  const mark = page.getByRole('button', { name: '发送失败，点击处理' });
  await expect(mark).toBeVisible();
  await expect(page.getByText('发送失败，请重新尝试')).toBeVisible();

  // The failed message must survive a restart, so the mark is looked up again on the fresh page.
  await page.reload();
  await mark.click();
  await page.getByRole('button', { name: '重新发送' }).click();
  await expect(mark).toBeHidden();
  await expect(page.getByRole('article').getByText(/照片看到了|图片收到/)).toBeInViewport();
  await page.reload();
  // Exactly one picture after loading again: the resend took the place of the failed message and
  // left no second copy.
  await expect(page.getByRole('button', { name: '查看图片' })).toHaveCount(1);

  // A link must not decide who receives the messages.
  await page.goto(page.url().replace(/uid=\d+/, 'uid=7'));
  await expect(page).toHaveURL(/main\/home/);
});

test('a message is sent whole while the keyboard is still composing its last word', async ({ app, page, context }) => {
  await app.open('/main/tutor');
  await page.getByRole('button', { name: /周雅琴/ }).click();
  const field = page.getByRole('textbox', { name: '消息' });
  // `fill` enters finished text. An unfinished composition needs the DevTools protocol, which ties
  // this test to Chromium.
  const keyboard = await context.newCDPSession(page);
  // The first round composes after existing text and gives 答案是B. The second composes in an empty
  // field and gives OK, so the message consists of nothing but the composition.
  for (const [typed, composed] of [
    ['答案是', 'B'],
    ['', 'OK'],
  ] as const) {
    await field.fill(typed);
    await keyboard.send('Input.imeSetComposition', {
      text: composed,
      selectionStart: composed.length,
      selectionEnd: composed.length,
    });
    // Safari's Enter that only ends a composition must not send.
    await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 });
    await expect(field).toHaveValue(typed + composed);
    // The composition is still open here, so the composed part must be sent along with the typed
    // one.
    await page.getByRole('button', { name: '发送', exact: true }).click();
    await expect(page.getByRole('article').getByText(typed + composed, { exact: true })).toBeVisible();
    await expect(field).toHaveValue('');
  }
});

test('a parent signs a notice, while one that was only opened stays unconfirmed', async ({ app, page }) => {
  await app.open('/main/notice');
  await page.getByRole('button', { name: /家长会通知/ }).click();
  // Waiting for the button proves that the notice has loaded. It is then left without confirming.
  await expect(page.getByRole('button', { name: '确认通知' })).toBeVisible();
  await page.goBack();
  await page.getByRole('button', { name: /秋季研学活动/ }).click();
  await page.getByRole('button', { name: '签字确认' }).click();
  await drag(page, page.getByRole('dialog', { name: '签名' }).locator('canvas'), 120, 60);
  await page.getByRole('button', { name: '提交' }).click();
  await expect(page.getByText(/林晓梅.*已确认/)).toBeVisible();
  await page.goBack();
  // Check the notice that stays before the one that must be gone, since an empty list would
  // satisfy the second check by itself.
  await expect(page.getByRole('button', { name: /家长会通知/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /秋季研学活动/ })).toBeHidden();
  await page.getByRole('tab', { name: '已确认' }).click();
  await expect(page.getByRole('button', { name: /秋季研学活动/ })).toBeVisible();
});
