/*
 * Drives the home screen in a browser: switching children, checking that figures belong to the
 * chosen child, dragging by a chart, recovering from a failed load and signing out. Elements are
 * found by role and accessible name through small locator helpers, and `choose` goes through the
 * header and the dialog as a parent would. Where a test needs a late, missing or failed reply, it
 * calls `app.disturb` before the step that sends the request.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { swipe } from './gestures';

const header = (page: Page) => page.getByRole('button', { name: '切换孩子' });
/**
 * The exact match matters for short names such as 我, which would otherwise match every navigation
 * button that contains that character.
 */
const tab = (page: Page, name: string) => page.getByRole('navigation').getByRole('button', { name, exact: true });
/**
 * The name must be one run of non-space characters, an optional space and then the label, so both
 * "3未交作业" and "3 未交作业" match.
 */
const counter = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^\\S+ ?${name}$`) });

async function choose(page: Page, child: string) {
  await header(page).click();
  await page.getByRole('dialog', { name: '选择孩子' }).getByRole('button', { name: child }).click();
}

test('home shows the right tabs and content for each child', async ({ app, page }) => {
  await app.open('/main/home');
  await expect(header(page)).toContainText('陈宇航青禾实验学校');
  await expect(counter(page, '未交作业')).toContainText('3');
  await expect(page.getByText('王老师 上传照片到 秋季运动会')).toBeVisible();

  await choose(page, '陈小满');
  await expect(tab(page, '家校共育')).toBeHidden();
  await expect(tab(page, '成长档案')).toHaveAttribute('aria-current', 'page');
  // The reload shows that the choice of child is stored, and not just held in the page's memory.
  await page.reload();
  await expect(header(page)).toContainText('陈小满');

  await choose(page, '陈子墨');
  await tab(page, '家校共育').click();
  const dialog = page.getByRole('alertdialog');
  await expect(dialog).toContainText('陈子墨（c******o）');
  await dialog.getByRole('button', { name: '确定激活' }).click();
  await dialog.getByRole('button', { name: '设置孩子登录密码' }).click();
  await expect(page).toHaveURL(/resetChildrenPwd/);
});

test("home shows each child's own figures after a switch, even if replies are late or missing", async ({
  app,
  page,
}) => {
  // Use a tall viewport, because the study track loads only once it is visible.
  await page.setViewportSize({ width: 390, height: 1600 });
  // Holding back one account reply lets the first child's data arrive after the switch to the
  // second child.
  await app.disturb({ route: 'parents/user/GetBvUserInfoBySSK', times: 1, delay: 2000 });
  // The wait starts before the page opens, so that the response can't be missed. The route is the
  // same for each child, so the body has to tell which account has arrived.
  const firstAccount = page.waitForResponse(
    async (response) =>
      response.url().includes('GetBvUserInfoBySSK') && (await response.text()).includes('classroom-east'),
  );
  await app.open('/main/home');
  await choose(page, '陈诗涵');
  await expect(counter(page, '未交作业')).toContainText('7');

  // From here on the first child's late account has arrived. The next request must still name
  // classroom-west, and the header and counter must keep the second child's values.
  await firstAccount;
  // Scroll to the study track, which loads only once it is visible.
  await page.getByRole('heading', { name: '学情跟踪' }).evaluate((heading) => heading.scrollIntoView());
  const asked = page.waitForResponse(/getRecord.*subjectID=2/);
  await page.getByRole('button', { name: '选择学科' }).click();
  await page.getByRole('button', { name: '数学', exact: true }).click();
  expect((await asked).url()).toContain('classroom-west');
  await expect(header(page)).toContainText('陈诗涵梧桐中学');
  await expect(counter(page, '未交作业')).toContainText('7');

  await choose(page, '陈宇航');
  await expect(counter(page, '未交作业')).toContainText('3');

  // Until the reply arrives, home shows the child's own last figure.
  await app.disturb({ route: 'teachingV3/stuhomework/termUnFinishNums', never: true });
  // With its reply withheld, the 7 can only come from this child's earlier visit. A 3 would mean
  // that the other child's figure was still shown.
  await choose(page, '陈诗涵');
  await expect(counter(page, '未交作业')).toContainText('7');
});

test.describe('under a finger', () => {
  test.use({ hasTouch: true, isMobile: true, viewport: { width: 360, height: 640 } });

  test('home scrolls when it is dragged by a chart', async ({ app, page }) => {
    await app.open('/main/home');
    // Scroll to the study track, which loads only once it is visible.
    await page.getByRole('heading', { name: '学情跟踪' }).evaluate((heading) => heading.scrollIntoView());
    const chart = page.locator('main:not([inert]) .plot-frame').first();
    // A trial click only waits until the chart is visible, still and uncovered, so the position
    // measured next is not taken in mid-movement.
    await chart.click({ trial: true });
    const { y } = (await chart.boundingBox())!;
    await swipe(page, chart, -150);
    // Scrolling may lag behind the finger, so the position is polled. A chart that moves from y =
    // 400 to y = 260 has travelled 140 pixels, which is enough.
    await expect.poll(async () => y - (await chart.boundingBox())!.y).toBeGreaterThan(100);
  });
});

test('a dashboard that cannot be loaded offers to try again', async ({ app, page }) => {
  // The failure applies once, so the request sent by 重新加载 gets a normal reply.
  await app.disturb({
    route: 'parents/user/GetBvUserInfoBySSK',
    times: 1,
    reply: { status: 424, msg: '学校正在维护', data: { title: '暂时看不到学情' } },
  });
  await app.disturb({ route: 'dsapi/news/listMsg', times: 1, reply: { status: 1, msg: '系统繁忙' } });
  await app.open('/main/home');
  await expect(page.getByText('学校正在维护')).toBeVisible();
  await choose(page, '陈诗涵');
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(counter(page, '未交作业')).toContainText('7');
});

test('a parent signs out', async ({ app, page }) => {
  await app.open('/main/home');
  await tab(page, '我').click();
  await expect(page.getByText('林晓梅')).toBeVisible();
  await page.getByRole('button', { name: '退出登录' }).click();
  await expect(page).toHaveURL(/single\/login/);
  // A reload must not bring the session back.
  await page.reload();
  await expect(page).toHaveURL(/single\/login/);
});
