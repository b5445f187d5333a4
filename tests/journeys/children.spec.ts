/*
 * Follows one parent through creating a child, binding a second, completing that child's details,
 * removing the first and editing the second. The steps build on each other: the child created
 * first is the one removed later, and the grade chosen while completing the second is the one
 * changed at the end. `pick` handles the pickers in all the forms.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { drag } from './gestures';

test.use({ signedInAs: '13800138001' });

/**
 * Opens a field's picker, taps the option if one is given, and confirms. Without an option,
 * whatever the picker has preselected is taken. It waits for the confirm button to disappear, or
 * the next call could press the button of the picker that is closing.
 */
const pick = async (page: Page, field: RegExp, option?: string) => {
  await page.getByRole('button', { name: field }).click();
  if (option) await page.getByText(option, { exact: true }).click();
  const done = page.getByRole('button', { name: '确定' });
  await done.click();
  await expect(done).toHaveCount(0);
};

test("a parent creates a child's account, binds and completes a second child, unbinds the first, and changes the second's area and grade", async ({
  app,
  page,
}) => {
  // Filling in four forms can be slow on a busy machine.
  test.slow();
  await app.open('/main/hasChild');
  await page.getByRole('button', { name: '孩子还没有账号' }).click();
  // The name is still empty, so this tap must bring up the message asking for it.
  await page.getByRole('button', { name: '下一步' }).click();
  await expect(page.getByText('请输入孩子姓名')).toBeVisible();
  await page.locator('[name=name]').fill('周小星');
  await pick(page, /^年级/);
  await pick(page, /^所在地区/);
  await page.getByRole('button', { name: '下一步' }).click();
  await page.getByRole('button', { name: /^暂不绑定/ }).click();
  await expect(page.getByText('姓名：周小星')).toBeVisible();
  await page.getByRole('button', { name: '完成' }).click();
  await expect(page).toHaveURL(/main\/home/);

  await app.open('/main/addChild');
  await page.locator('[name=account]').fill('zhoulele');
  await page.locator('[name=password]').fill('Marevo2026');
  // The server binds the child, but the reply is lost.
  await page.route(
    /user\/relate&/,
    async (route) => {
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  // The look-up fails once as well, so the page cannot tell that the child is already bound and
  // reports a network error. Both failures are used up by then, and the second tap must end on the
  // home screen.
  await page.route(/signinBySsk/, (route) => route.abort(), { times: 1 });
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('网络连接失败', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '确定' }).click();
  await expect(page).toHaveURL(/main\/home/);
  await expect(page.getByRole('button', { name: '切换孩子' })).toContainText('zhoulele');

  await app.open('/main/perfectChildStep1');
  await page.getByRole('radio', { name: '男孩' }).click();
  await page.locator('[name=name]').fill('周乐乐');
  await pick(page, /^年级/);
  await pick(page, /^所在地区/);
  await page.getByRole('button', { name: '保存' }).click();
  await expect(page).toHaveURL(/main\/home/);

  await app.open('/main/setChild');
  // Dragging the row to the left uncovers its delete button.
  await drag(page, page.getByRole('button', { name: /^周小星/ }), -190, 0);
  await page.getByRole('button', { name: '删除周小星' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: '取消关联' }).click();
  await expect(page.getByText('取消成功')).toBeVisible();
  await expect(page.getByRole('button', { name: /周小星/ })).toHaveCount(0);
  await page.getByRole('button', { name: /^周乐乐/ }).click();
  await expect(page.getByRole('button', { name: '年级' })).toContainText('一年级');
  await pick(page, /^地区/);
  // The grade was 一年级 before, so seeing 二年级 shows that the change took effect.
  await pick(page, /^年级/, '二年级');
  await expect(page.getByRole('button', { name: '年级' })).toContainText('二年级');
});
