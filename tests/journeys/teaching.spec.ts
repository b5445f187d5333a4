/*
 * Follows homework from the teacher who assigns it to the parent and the pupil, checks what
 * happens when sending it fails, and reads a textbook offline. Teachers and pupils sign in through
 * the same `signInPupil`. In the two tests about failures, `prepareHomework` stops just short of
 * publishing, so that the assign request can be intercepted before 发布 is tapped. Both then count
 * the entries under 推送记录 to tell how often homework was really assigned.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';
import { putIntoPhone } from './phone';

/** Finds a button on the top screen. Covered screens stay in the DOM, but are inert. */
const button = (page: Page, name: string | RegExp) => page.locator('main:not([inert])').getByRole('button', { name });

test('a teacher plans a lesson and assigns homework, which the parent and the pupil find', async ({ app, page }) => {
  // Triples the time limit, as this one test acts as teacher, parent and pupil in turn.
  test.slow();
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');

  await button(page, '备课').click();
  await button(page, '写备课案').click();
  await button(page, '添加课堂教学').click();
  await page.getByRole('tab', { name: '系统推荐' }).click();
  await page.getByRole('checkbox', { name: '选择三角形的边 概念讲解' }).click();
  await button(page, '确定(1)').click();
  await button(page, '添加课堂板书').click();
  await button(page, '点击添加板书').click();
  await page.locator('.ql-editor').fill('两边之和大于第三边');
  await button(page, '保存').click();
  await expect(page.getByText('两边之和大于第三边').last()).toBeVisible();
  await button(page, '返回').click();
  await page.getByLabel('备课名').fill('三角形的三边关系');
  await button(page, '保存').click();
  await expect(page.getByText('课堂预习还没有添加资源')).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByRole('tab', { name: '我上传的' }).click();
  await expect(button(page, /三角形的三边关系/)).toBeVisible();
  await button(page, '返回').click();

  await button(page, '布置作业').click();
  await button(page, '添加').click();
  await page.getByRole('dialog').getByText('习题').click();
  // Two ticks, which the label of the next button must show as (2).
  for (const place of [0, 1]) await page.getByRole('checkbox').nth(place).click();
  await page.getByRole('button', { name: '生成试卷(2)' }).click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('第十一章 三角形 练习题')).toBeVisible();
  await button(page, /作业对象/).click();
  // Choose a group first, then its whole class.
  await page.getByRole('tab', { name: '小组' }).click();
  await page.getByRole('group', { name: '八年级（3）班' }).getByRole('checkbox').first().click();
  await page.getByRole('tab', { name: '班级' }).click();
  await page.getByRole('checkbox', { name: '八年级（3）班' }).click();
  await page.getByRole('button', { name: '确定' }).click();
  // Start waiting before the tap, or the request could be missed. The pattern takes the slash
  // plain or encoded as %2F, so it matches the route in a path as well as in a query value.
  const assigned = page.waitForRequest(/homework(\/|%2F)assign/);
  await button(page, '发布').click();
  // Decodes the form-encoded body. `getAll` returns an empty list for a missing key, so the
  // comparison proves that choosing the whole class dropped the group chosen before it.
  const sent = new URLSearchParams((await assigned).postData()!);
  expect([sent.getAll('data[class][]'), sent.getAll('data[group][]')]).toEqual([['301'], []]);
  await expect(page.getByText('布置成功')).toBeVisible();

  await app.open('/main/home');
  await button(page, /未交作业/).click();
  await button(page, /月\d+日星期.作业/).click();
  await expect(button(page, /第十一章 三角形 练习题/)).toBeVisible();

  // Removes only the sub-app's own entries, so that it asks for a sign-in again and the pupil can
  // take the teacher's place. `Object.keys` returns a separate array, so removing entries during
  // the loop skips none.
  await page.evaluate(() =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith('zor:'))
      .forEach((key) => localStorage.removeItem(key)),
  );
  await app.openSubApp('zor');
  await signInPupil(page, 'chenyuhang');
  await button(page, '作业').click();
  await expect(button(page, /月\d+日星期.作业/)).toBeVisible();
});

/** Signs a teacher in and prepares homework with a micro lesson for the class, without publishing it. */
async function prepareHomework(page: Page, account: string) {
  await signInPupil(page, account);
  await button(page, '布置作业').click();
  await button(page, '添加').click();
  await page.getByRole('dialog').getByText('微课').click();
  await page.getByRole('checkbox').first().click();
  // The pattern also accepts a label with a count behind it, such as 确定(1).
  await page.getByRole('button', { name: /^确定/ }).click();
  await button(page, /作业对象/).click();
  await page.getByRole('checkbox', { name: '八年级（3）班' }).click();
  await page.getByRole('button', { name: /^确定/ }).click();
}

test('homework that did not reach the server is sent on retry, even if a colleague has assigned one with the same name', async ({
  app,
  page,
  browser,
}) => {
  test.slow();
  // `browser.newPage` creates a separate context with its own storage, so two teachers can be
  // signed in at once. Interceptions on `page` do not affect it.
  const colleague = await browser.newPage();
  await colleague.goto(`${app.origin}/module/zor/www/`);
  await app.openSubApp('zor');
  await prepareHomework(page, 'lizhiqiang');
  await prepareHomework(colleague, 'wanghui');

  const sending = /homework(\/|%2F)assign/;
  // Aborted in the browser, so the platform never receives this homework.
  await page.route(sending, (route) => route.abort());
  await button(page, '发布').click();
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
  // The colleague publishes between the failed try and the retry, so the retry finds similar
  // homework that is not its own.
  await button(colleague, '发布').click();
  await expect(colleague.getByText('布置成功')).toBeVisible();
  await page.unroute(sending);
  await button(page, '发布').click();
  await expect(page.getByText('布置成功')).toBeVisible();

  await button(page, '推送记录').click();
  // One entry per teacher. A single one would mean that the retry mistook the colleague's homework
  // for its own and sent nothing.
  await expect(button(page, /月\d+日星期.作业/)).toHaveCount(2);
  await colleague.close();
});

test('homework that was edited after a lost reply and a reload is sent a second time only if the teacher confirms', async ({
  app,
  page,
}) => {
  test.slow();
  await app.openSubApp('zor');
  // Delay the textbooks, so that 添加 is tapped before there is a chapter.
  await app.disturb({ route: 'dsapi/user/getTextbookContent', delay: 2000 });
  await prepareHomework(page, 'lizhiqiang');
  await page.route(
    /homework(\/|%2F)assign/,
    async (route) => {
      // Delivers the homework to the platform before the abort below hides the reply. The teacher
      // sees a failure although the homework exists.
      await route.fetch();
      // Asking for the homework list could reveal that it arrived, so that route fails once too.
      // This must be set before the abort, after which the page may react at once.
      await app.disturb({ route: 'teachingV3/homework/list', httpStatus: 500, times: 1 });
      await route.abort();
    },
    { times: 1 },
  );
  await button(page, '发布').click();
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();

  await page.reload();
  await page.getByRole('button', { name: '继续' }).click();
  // Changes the restored homework, so it no longer equals the one that was sent.
  await button(page, '多一天').click();
  const question = page.getByRole('alertdialog').filter({ hasText: '修改前的作业已经布置' });
  await button(page, '发布').click();
  await question.getByRole('button', { name: '取消' }).click();
  await expect(question).toHaveCount(0);
  // The cancelled try must leave the homework ready to publish, and the question has to come up
  // again.
  await button(page, '发布').click();
  await question.getByRole('button', { name: '仍要继续' }).click();
  await expect(page.getByText('布置成功')).toBeVisible();
  await button(page, '推送记录').click();
  // One entry from the lost reply and one from the confirmed try. The cancelled one must not add a
  // third.
  await expect(button(page, /月\d+日星期.作业/)).toHaveCount(2);
});

test('a downloaded textbook is read without a network', async ({ app, page }) => {
  await putIntoPhone(
    page,
    `{
    'FilePlugin.createDirectory': (path) => ({ name: '', isDirectory: true, nativeURL: path, localURL: '/files/figures/lesson.svg?' + path }),
  }`,
    { packageType: 0 },
  );
  // Open the sign-in directly, to skip the installed app's welcome screen.
  await page.goto(`${app.origin}/module/zor/www/#/single/login`);
  await signInPupil(page, 'lizhiqiang');
  await page.getByRole('button', { name: '我', exact: true }).click();
  await button(page, '电子课本').click();
  await page.getByRole('button', { name: '不再提醒' }).click();
  await button(page, '下载').click();
  await expect(page.getByText('下载完成')).toBeVisible();
  await button(page, '返回').click();
  // Without `times`, both routes go on failing to the end of the test, so what is shown from here
  // on has to come from the download.
  for (const route of ['dsapi/system/getTextbookPage', 'dsapi/user/getTextbookContent'])
    await app.disturb({ route, httpStatus: 503 });
  await button(page, '电子课本').click();
  await expect(page.getByRole('img', { name: '第1页' })).toHaveAttribute('src', /ETextbook.*\/1$/);
  await button(page, '下一章').click();
  // Turning to the next chapter needs the stored chapters as well as the stored pages.
  await expect(page.getByRole('img', { name: '第3页' })).toBeVisible();
});
