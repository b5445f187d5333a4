/*
 * Sends comments from a teacher's page, `phone`, and reads one of them in the main app on `page`,
 * which has its own session. Each group gets a comment and one pupil. The second send is made to
 * fail, so that the next tap on 完成 has exactly one message left to deliver.
 */
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test('a teacher writes to two groups of parents, and a retry sends only the rejected message', async ({
  app,
  page,
  browser,
}) => {
  test.slow();
  const phone = await browser.newPage();
  await phone.goto(`${app.origin}/module/zor/www/`);
  await signInPupil(phone, 'lizhiqiang');
  await phone.getByRole('button', { name: '家校表现' }).click();
  await phone.getByRole('button', { name: '去评价' }).click();
  for (const [index, name, text] of [
    [0, '陈宇航', /你聪明好学/],
    [1, '郑雨桐', /这段时间你的进步/],
  ] as const) {
    const group = phone.getByRole('region', { name: `第${index + 1}组` });
    await group.getByRole('button', { name: '填写评语' }).click();
    await phone.getByRole('button', { name: /^表现较好、成绩较好/ }).click();
    await phone.getByRole('radio', { name: text }).click();
    await phone.getByRole('button', { name: '使用该评语' }).click();
    await group.getByRole('button', { name: '选择被评学生' }).click();
    await phone.getByRole('checkbox', { name }).click();
    await phone.getByRole('button', { name: '确定（1人）' }).click();
    // Only the first round (index 0) adds a group, so that 第2组 exists when the second round looks
    // for it.
    if (!index) await phone.getByRole('button', { name: '添加组' }).click();
  }

  let sent = 0;
  await phone.route(/appraise(\/|%2F)send&/, async (route) => {
    // Sends 1 and 3 go through. Send 2, the first try for group 2, is answered here and never
    // reaches the server.
    if (++sent !== 2) return route.fallback();
    // The reply is loaded as a script, so it must call the function that the request names in
    // `callback`.
    const callback = new URL(route.request().url()).searchParams.get('callback');
    return route.fulfill({ contentType: 'text/javascript', body: `${callback}({ "status": 1, "msg": "请稍后再试" })` });
  });
  await phone.getByRole('button', { name: '完成' }).click();
  await expect(phone.getByText('请稍后再试')).toBeVisible();
  await expect(phone.getByRole('region', { name: '第1组' }).getByText('已发送')).toBeVisible();
  await phone.getByRole('button', { name: '完成' }).click();
  await expect(phone.getByText('@郑雨桐')).toHaveCount(1);
  // Sending group 1 again would show up here as one more mention.
  await expect(phone.getByText('@陈宇航')).toHaveCount(2);

  await app.open('/main/weekPerform');
  await page.getByRole('tab', { name: '已收到' }).click();
  await expect(page.getByText('陈宇航：你聪明好学')).toBeVisible();
});
