/*
 * Fills in a parent's activity report and sends it, once with attachments and an upload that
 * fails, and once on a page opened directly by its address. Both start in the main app and end by
 * finding the report on the screen that follows. The attachments go through the browser's real
 * file chooser, so the type check runs as it does for a user.
 */
import type { FileChooser } from '@playwright/test';
import { expect, test } from './app';

test('a parent reports an activity with three attachments, and retries after an upload fails', async ({
  app,
  page,
}) => {
  const screen = page.locator('main:not([inert])');
  const button = (name: string | RegExp) => screen.getByRole('button', { name });
  const add = async (name: string, file: Parameters<FileChooser['setFiles']>[0]) => {
    // The chooser event must be awaited from before the tap, because it fires only once.
    const chooser = page.waitForEvent('filechooser');
    await button(name).click();
    await (await chooser).setFiles(file);
  };
  await app.open('/main/home');
  await page.getByText('成长档案').click();
  // Accepts the two parts of the button's name in either order.
  await button(/班级职务.*未达成|未达成.*班级职务/).click();
  await button('自主上报').click();

  await screen.getByLabel('主题').fill('八年级（3）班 学习委员');
  await screen.getByLabel('描述').fill('每天收发作业，组织了两次学习交流。');
  await button(/^时间/).click();
  await page.getByRole('button', { name: '确定' }).click();
  await add('添加照片', 'sample-platform/files/answer-1.jpg');
  await add('添加文档', 'sample-platform/files/lesson.mp4');
  await expect(page.getByText('只支持doc,docx,xls,xlsx,ppt,pptx,pdf格式')).toBeVisible();
  // On a computer with WPS Office, browsers give a Word file this type.
  await add('添加文档', { name: '证明.doc', mimeType: 'application/kswps', buffer: Buffer.from('证明') });
  await add('添加照片', 'sample-platform/files/answer-2.jpg');
  // Four files were offered, but the video was refused: two photos and one document remain.
  await expect(button(/^删除/)).toHaveCount(3);

  await app.disturb({ route: 'alioss', times: 1, httpStatus: 500 });
  await button('提交').click();
  await expect(page.getByText('上传失败，请重新尝试')).toBeVisible();
  // Nothing is attached again, so the form must have kept its text and files after the failed
  // upload.
  await button('提交').click();
  await expect(page.getByText('发布成功')).toBeVisible();
  await expect(button(/^照片/)).toHaveCount(2);
  await expect(button(/\.doc$/)).toHaveCount(1);
});

test('sending a report after a browser reload opens its observation', async ({ app, page }) => {
  // Opening the address directly leaves no observation screen underneath to return to, so sending
  // has to open it.
  await app.open('/main/selfReporting?observationID=102');
  await page.getByLabel('主题').fill('学习委员');
  await page.getByLabel('描述').fill('每天收发作业');
  await page.getByRole('button', { name: /^时间/ }).click();
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByRole('button', { name: '提交' }).click();
  await expect(page.getByRole('button', { name: '删除学习委员' })).toBeVisible();
});
