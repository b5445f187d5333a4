/*
 * Opens reports as a parent does: an exam's analysis with a printable review book, a learning
 * report switched between subjects, and section reports of the review course for two children.
 * Printing ends in a faked share plugin that leaves the file's name on `window`, where the test
 * can read it. The subject test slows down one reply, so that it arrives after the reply to a
 * later choice.
 */
import { expect, test } from './app';
import { putIntoPhone } from './phone';

test("a parent opens an exam's analysis and prints the wrong questions", async ({ app, page }) => {
  // Rendering the PDF is slow on a busy machine.
  test.slow();
  // Only the third argument, the file, is kept. The fake has to be in place before `app.open`,
  // because it is installed by a script that runs at page load.
  await putIntoPhone(page, "{ 'SharePlugin.share': (_text, _title, file) => { window.sharedFile = file; } }");
  await app.open('/main/examList');
  await page.getByRole('button', { name: /期中考试/ }).click();
  await page.getByRole('button', { name: /八年级数学期中试卷/ }).click();
  await page.getByRole('button', { name: '考情分析' }).click();
  await expect(page.getByText(/比班级平均高/)).toBeVisible();

  await page.getByRole('button', { name: '打印错题' }).click();
  await page.getByRole('button', { name: '打印复习本' }).click();
  await expect(page.locator('canvas').first()).toBeVisible({ timeout: 40_000 });
  await page.getByRole('button', { name: '打印', exact: true }).click();
  // The file is shared some time after the tap, so the condition is checked repeatedly inside the
  // page. Until then `?? ''` gives the pattern an empty text, which does not match. Any eight
  // digits are accepted before `.pdf`.
  await page.waitForFunction(() =>
    /陈宇航八年级数学期中试卷复习本\d{8}\.pdf$/.test((window as { sharedFile?: string }).sharedFile ?? ''),
  );
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: '打印错题' })).toBeVisible();
});

test('a parent switches a learning report between subjects faster than they load', async ({ app, page }) => {
  await app.open('/main/learningRecord');
  await page.getByRole('radio', { name: '数学' }).click();
  await page.getByRole('button', { name: /未读/ }).click();
  await expect(page.getByText('数学学习时长')).toBeVisible();

  // The delay applies to one request, the one for English. Physics is chosen while that is pending
  // and is answered without it, so the replies arrive in the reverse order of the taps.
  await app.disturb({ route: 'dsapi/study/getStudentReportInfo', times: 1, delay: 2000 });
  await page.getByRole('radio', { name: '英语' }).click();
  await page.getByRole('radio', { name: '物理' }).click();
  await expect(page.getByText('物理学习时长')).toBeVisible();
  // Wait until the delayed reply for English has arrived.
  await page.waitForTimeout(2500);
  // The wait of 2,500 ms outlasts the delay of 2,000 ms. If the late English reply were still
  // applied, it would have replaced the physics report by now.
  await expect(page.getByText('物理学习时长')).toBeVisible();
  await expect(page.getByRole('radio', { name: '物理' })).toBeChecked();

  await page.getByRole('radio', { name: '化学' }).click();
  await expect(page.getByText('暂无数据')).toBeVisible();
});

test('a parent goes from a unit of the review course to a section report, for one child and then for another', async ({
  app,
  page,
}) => {
  // Opens the course by its address on each call, so the units belong to the child selected at
  // that moment. The `^` in the section patterns requires the button's name to start with the
  // section's title.
  const openSection = async (unit: RegExp, section: RegExp) => {
    await app.open('/main/thematicUnit?scheduleID=100&typeID=0');
    await page.getByRole('button', { name: unit }).last().click();
    await page.getByRole('button', { name: section }).click();
  };
  await openSection(/全等三角形/, /^角平分线的性质/);
  await expect(page.getByText('未通过')).toBeVisible();
  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByText('未掌握')).toHaveCount(2);

  // The child is switched on home first, because the address that `openSection` uses does not name
  // one.
  await app.open('/main/home');
  await page.getByRole('button', { name: '切换孩子' }).click();
  await page.getByRole('dialog', { name: '选择孩子' }).getByRole('button', { name: '陈诗涵' }).click();
  await openSection(/函数的概念与性质/, /^函数的单调性与最值/);
  await expect(page.getByText('本小节通关成功')).toBeVisible();
});
