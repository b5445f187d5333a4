/*
 * Tests that unsent input is kept: a report form with its draft tied to one child, text fields
 * across several sub-apps, and a feedback form with photos. Screens are changed through the
 * address hash, so a draft is met both within one running page and after a real reload. Each
 * journey checks that drafts come back where they belong, and two of them also that sent ones are
 * gone.
 */
import type { Page } from '@playwright/test';
import { signIn, signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

/** The topmost screen or overlay. */
const inSight = (page: Page) => page.locator('main:not([inert]), .overlay:not([inert])').last();
/**
 * Evaluated afresh on each use, so the same call finds the button on whichever screen or overlay
 * is on top by then.
 */
const button = (page: Page, name: string | RegExp) => inSight(page).getByRole('button', { name });

/**
 * Moves to another screen without reloading the page, once the current screen is showing.
 */
async function go(page: Page, address: string) {
  await expect(inSight(page)).toBeVisible();
  await page.evaluate((to) => {
    location.hash = to;
  }, address);
}

test('an unsent report is kept as a draft for its child, survives an expired session, and is posted only once although the reply is lost', async ({
  app,
  page,
}) => {
  test.slow();
  const post = 'traceV3/observation/editObservationUser';
  const subject = page.getByLabel('主题');
  const openForm = async () => {
    await go(page, '/main/observationDetail?id=102');
    await button(page, '自主上报').click();
    await expect(inSight(page).getByLabel('主题')).toBeVisible();
  };
  // Opens the form and checks that no draft is offered. The fixed wait gives a dialog time to
  // appear; without it, a count of 0 would pass before the app had a chance to ask.
  const isAskedNothing = async () => {
    await openForm();
    await page.waitForTimeout(500);
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    await expect(subject).toHaveValue('');
  };
  const choose = async (child: string) => {
    await go(page, '/main/home');
    await button(page, '切换孩子').click();
    await page.getByRole('dialog').getByRole('button', { name: child }).click();
  };

  await app.open('/main/home');
  await isAskedNothing();
  await subject.fill('学习委员');
  await page.getByLabel('描述').fill('每天收发作业，组织了两次学习交流。');
  await button(page, /^时间/).click();
  await page.getByRole('button', { name: '确定' }).click();
  // The first try fails with a server error and must leave the form filled in. The second gets a
  // 401, which leads to the sign-in form.
  await app.disturb({ route: post, times: 1, httpStatus: 500 });
  await button(page, '提交').click();
  await expect(page.getByText('数据异常')).toBeVisible();
  await expect(subject).toHaveValue('学习委员');
  await app.disturb({ route: post, times: 1, reply: { status: 401 } });
  await button(page, '提交').click();

  // A different parent signs in on the same device and must not be offered the draft.
  await signIn(page, '13800138002');
  await page.waitForURL(/main\/home/);
  await isAskedNothing();
  await go(page, '/main/home');
  await button(page, '我').click();
  await button(page, '退出登录').click();

  await signIn(page);
  await page.waitForURL(/main\/home/);
  // The draft was written for 陈宇航, so another child of the same parent must not get it.
  await choose('陈诗涵');
  await isAskedNothing();
  await choose('陈宇航');
  await openForm();
  await page.getByRole('button', { name: '继续' }).click();
  await expect(page.getByLabel('描述')).toHaveValue(/^每天收发作业/);
  await page.route(
    /editObservationUser/,
    async (route) => {
      // The server stores the report, but the page gets no reply. The app must still announce
      // success, and the single heading below shows that the report was not posted twice.
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  await button(page, '提交').click();
  await expect(page.getByText('发布成功')).toBeVisible();
  await expect(inSight(page).getByRole('heading', { name: '学习委员' })).toHaveCount(1);
  // Once the report is sent, its draft must be gone too.
  await isAskedNothing();
});

/**
 * Text fields whose drafts are tested, by app and account. Each entry has the screen's
 * path, the buttons to tap from there, and the field's label.
 */
const fields: [app: string, person: string, places: [address: string, taps: (string | RegExp)[], field: string][]][] = [
  [
    'zor',
    'lizhiqiang',
    [
      ['/main/teaClassReview', [/一次函数的应用/, '教学反思'], '教学反思'],
      ['/main/classManage/intro?classId=301', [], '班级介绍'],
      ['/main/teaHomework', [/期中复习：综合练习/, /^批改/, '添加批注'], '批注'],
      ['/main/teaWpGo', ['填写评语', '我的分类', /条$/, '添加新评语'], '用###'],
      ['/main/feedback', [], '您的问题和建议'],
    ],
  ],
  [
    'zor',
    'chenyuhang',
    [
      ['/main/stuClassReview', [/一次函数的应用/, '学习反思'], '学习反思'],
      ['/main/home', ['错题本', /^物理 \d/, /铅笔的长度/, '错因分析'], '笔记'],
    ],
  ],
  [
    'pluvo',
    'shenjiahe',
    [
      ['/main/live', [/一次函数与几何/, '讨论', '我来发言'], '我来发言'],
      ['/main/live', [/一次函数与几何/, '讨论', '回复', '发表回复'], '我来发言'],
      ['/main/editComment', [], '评价'],
      ['/main/home', ['课程', '继续练习', /变式训练/, '题目反馈'], '手动输入问题'],
    ],
  ],
  [
    'svapp',
    'chenyuhang',
    [
      ['/sendMessage', [], '内容'],
      ['/feedback', [], '您的问题和建议'],
    ],
  ],
];

// Creates one test per entry. App and account together form the title, so each pair may appear
// only once in the list.
for (const [name, person, places] of fields) {
  test(`drafts of ${person} in ${name} survive a reload`, async ({ app, page }) => {
    test.slow();
    // Goes to a place, taps through to the field and returns it. A tap may name a button or a tab,
    // and the first match is used.
    const open = async ([address, taps, field]: (typeof places)[number]) => {
      await go(page, address);
      for (const tap of taps)
        await button(page, tap)
          .or(inSight(page).getByRole('tab', { name: tap }))
          .first()
          .click();
      return inSight(page).getByRole('textbox', { name: field });
    };
    await app.openSubApp(name);
    // This app shows a button that has to be tapped before the sign-in form can be filled in.
    if (name === 'svapp') await button(page, '登录').click();
    await signInPupil(page, person);
    await page.waitForURL(/home|tabs/);
    // Each place gets its own text, such as 第1段 and 第2段, so drafts that overwrite each other are
    // noticed. Two fields in `pluvo` even share the label 我来发言.
    for (const [index, place] of places.entries()) await (await open(place)).fill(`第${index + 1}段`);
    // Give the app a moment to store the last draft.
    await page.waitForTimeout(1000);
    await page.reload();
    for (const [index, place] of places.entries()) await expect(await open(place)).toHaveValue(`第${index + 1}段`);
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  });
}

test('typing feedback does not store its photos again; text and photos survive a reload and are cleared after sending', async ({
  app,
  page,
}) => {
  const field = page.getByRole('textbox', { name: '您的问题和建议' });
  // Locators are looked up only when used, so they can be made before the page opens.
  const photo = button(page, /^照片1/);
  const photoWrites = () => page.evaluate(() => Number(sessionStorage.photoWrites));
  // Runs again on each page load, before the app's own scripts, so that no write slips past the
  // counter. The count lives in `sessionStorage`, which outlasts a reload.
  await page.addInitScript(() => {
    const { put } = IDBObjectStore.prototype;
    // Has to be a regular function, because `this` must be the store that the app called.
    IDBObjectStore.prototype.put = function countPhotos(value, key) {
      // Finds photos only as data URLs, since a Blob would turn into `{}` in JSON.
      if (JSON.stringify(value).includes('data:image'))
        sessionStorage.photoWrites = Number(sessionStorage.photoWrites ?? 0) + 1;
      return put.call(this, value, key);
    };
  });
  await app.open('/main/feedback');
  const chooser = page.waitForEvent('filechooser');
  await inSight(page).getByText('添加照片').click();
  await page.getByRole('button', { name: '本地' }).click();
  await (await chooser).setFiles('sample-platform/files/answer-1.jpg');
  await expect.poll(photoWrites).toBe(1);
  await field.pressSequentially('too slow');
  // Give the app a moment to store the last typed character.
  await page.waitForTimeout(500);
  // Eight characters were typed since the photo was stored, and none of them may have written it
  // again.
  expect(await photoWrites()).toBe(1);

  await page.reload();
  await expect(field).toHaveValue('too slow');
  await expect(photo).toBeVisible();
  await button(page, '提交').click();
  await page.waitForURL(/main\/home/);
  await go(page, '/main/feedback');
  // Gives a leftover draft time to be filled in, or the check for an empty field could pass too
  // early.
  await page.waitForTimeout(500);
  await expect(field).toHaveValue('');
  await expect(photo).toHaveCount(0);
});
