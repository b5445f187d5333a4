/*
 * Covers text that users write in zor: lesson plans, blackboard pages, notices and class
 * introductions. The tests check that drafts survive a reload, that a stale copy does not silently
 * replace a newer one, and that typed text and pictures come back unchanged. The helpers follow
 * the nesting of the editor: `writePage` fills a blackboard page, `savePage` stores it and returns
 * to the plan, and `savePlan` then saves the plan and confirms the dialog.
 */
import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

/** Finds a button on the top screen. Covered screens stay in the DOM, but are inert. */
const button = (page: Page, name: string | RegExp) => page.locator('main:not([inert])').getByRole('button', { name });
/**
 * Takes the last alert dialog in the DOM, so that the newest one is used if several are there.
 */
const inDialog = (page: Page, name: string) => page.getByRole('alertdialog').last().getByRole('button', { name });

async function writePage(page: Page, text: string) {
  await button(page, '添加课堂板书').click();
  await button(page, '点击添加板书').click();
  await page.locator('.ql-editor').fill(text);
}

/** Reloads the page, after giving the app a moment to store the last draft. */
async function endPage(page: Page) {
  // Without this pause, the reload could come before the draft is stored, and there would be
  // nothing to continue.
  await page.waitForTimeout(1000);
  await page.reload();
}

async function savePage(page: Page) {
  await button(page, '保存').click();
  await button(page, '返回').click();
}

async function savePlan(page: Page) {
  await button(page, '保存').click();
  await inDialog(page, '确定').click();
}

test("a lesson plan's draft survives a reload, and does not overwrite changes made on another device", async ({
  app,
  page,
  browser,
}) => {
  test.slow();
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');
  await button(page, '备课').click();
  await button(page, '写备课案').click();
  await writePage(page, '两边之和大于第三边');
  await endPage(page);
  await inDialog(page, '继续').click();
  // The page was never saved, so this count can only come from the draft.
  await expect(page.getByText('共1页板书')).toBeVisible();
  await page.getByLabel('备课名').fill('三边关系');
  await savePlan(page);
  await page.getByRole('tab', { name: '我上传的' }).click();
  await button(page, /三边关系/).click();

  const tablet = await browser.newPage();
  await tablet.goto(`${app.origin}/module/zor/www/`);
  await signInPupil(tablet, 'lizhiqiang');
  await button(tablet, '备课').click();
  await tablet.getByRole('tab', { name: '我上传的' }).click();
  await button(tablet, /三边关系/).click();
  // Starts and ends on the plan's own screen, where 编辑 is visible, so it can be called repeatedly.
  // It waits for the page count before writing, because the plan has to be loaded before a page is
  // added to it.
  const addPage = async (text: string) => {
    await button(tablet, '编辑').click();
    await expect(tablet.getByText(/共\d页板书/)).toBeVisible();
    await writePage(tablet, text);
    await savePage(tablet);
    await savePlan(tablet);
    await expect(button(tablet, '编辑')).toBeVisible();
  };

  await addPage('等腰三角形');
  // The phone starts editing between the two additions. It holds 2 pages while the tablet saves a
  // third, so its own save is based on an outdated plan.
  await button(page, '编辑').click();
  await expect(page.getByText('共2页板书')).toBeVisible();
  await addPage('等边三角形');
  await page.getByLabel('备课名').fill('三角形的三边关系');
  await savePlan(page);
  await expect(page.getByText('这份备课已在别处修改过')).toBeVisible();
  // Declines to overwrite, then leaves the editor and discards the draft. Opening the plan again
  // must show the tablet's 3 pages, not the 2 that the phone had loaded.
  await inDialog(page, '取消').click();
  await button(page, '返回').click();
  await inDialog(page, '放弃').click();
  await button(page, '编辑').click();
  await expect(page.getByText('共3页板书')).toBeVisible();
});

test('a blackboard page that is edited again sends its pictures unchanged', async ({ app, page }) => {
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');
  await button(page, '备课').click();
  await button(page, '写备课案').click();
  await writePage(page, '三角形');
  const picture = `<img src="${app.origin}/img/icon.svg">`;
  // Puts the picture straight into the editor's DOM, without the app's own way of adding pictures.
  // `evaluate` needs exactly one matching element, so the text must be a single paragraph.
  await page.locator('.ql-editor p').evaluate((line, html) => line.insertAdjacentHTML('beforeend', html), picture);
  await button(page, '保存').click();
  await button(page, '编辑第1页板书').click();
  await expect(page.locator('.ql-editor img')).toBeVisible();
  // Changes the text, so that the page is saved with a real edit while the picture stays as it
  // was.
  await page.locator('.ql-editor').press('1');
  await savePage(page);
  // The file name has no characters that form encoding changes, so it can be searched for in the
  // raw body. The full address, with its slashes, is compared only after `URLSearchParams` has
  // decoded the field.
  const saved = page.waitForRequest((request) => Boolean(request.postData()?.includes('icon.svg')));
  await savePlan(page);
  expect(new URLSearchParams((await saved).postData()!).get('data[blackboard][0][text]')).toContain(picture);
});

test("a notice's draft survives a reload and reaches parents exactly as it was typed", async ({
  app,
  page,
  browser,
}) => {
  test.slow();
  const phone = await browser.newPage();
  await phone.goto(`${app.origin}/module/zor/www/`);
  await signInPupil(phone, 'lizhiqiang');
  await button(phone, /^消息/).click();
  await button(phone, /^通知/).click();
  await button(phone, '发通知').click();
  // Deleting the last character leaves a blank or a line break at the end, which must stay.
  for (const [label, start, end] of [
    ['标题', '复习不等式 4', '5'],
    ['正文', '若 a<b，c>0，则 ac<bc。\n带', '请带圆规。'],
  ] as const) {
    // For the title, 复习不等式 4 loses its 4, and typing 5 gives 复习不等式 5. If the field were trimmed
    // after the Backspace, the blank would be gone and the result would be 复习不等式5. In the body,
    // the line break is tested in the same way.
    const field = phone.getByLabel(label);
    await field.fill(start);
    await field.press('Backspace');
    await field.pressSequentially(end);
    await expect(field).toHaveValue(start.slice(0, -1) + end);
  }
  await endPage(phone);
  await inDialog(phone, '继续').click();
  await phone.getByRole('button', { name: /通知对象/ }).click();
  await phone.getByRole('checkbox', { name: '八年级（3）班' }).click();
  await phone
    .getByRole('dialog')
    .getByRole('button', { name: /确定|完成/ })
    .click();
  await button(phone, '完成').click();
  await expect(button(phone, /复习不等式/)).toBeVisible();

  await app.open('/main/notice');
  await page.getByRole('button', { name: /复习不等式/ }).click();
  // `\s*` accepts the line break however the article renders it. The comparison signs must appear
  // as text, since a<b read as markup would lose part of the sentence.
  await expect(page.getByRole('article')).toContainText(/若 a<b，c>0，则 ac<bc。\s*请带圆规。/);
});

test('a class introduction that looks like markup is shown and edited as it was typed', async ({ app, page }) => {
  const typed = '共读 <A Little Princess>';
  await app.openSubApp('zor');
  await signInPupil(page, 'lizhiqiang');
  await page.waitForURL(/home/);
  await page.goto(`${app.origin}/module/zor/www/#/main/classManage?classId=301`);
  await button(page, /^班级介绍/).click();
  const field = page.getByRole('textbox', { name: '班级介绍' });
  await field.fill(typed);
  await button(page, '确定').click();
  // The button's name must contain the typed text literally. Read as HTML, <A Little Princess>
  // would become a link element and vanish from the name.
  await button(page, `班级介绍 ${typed}`).click();
  await expect(field).toHaveValue(typed);
});
