import type { Page } from '@playwright/test';
import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';
import { subAppIn } from './subApp';

const zorAt = (origin: string, hash: string) => `${origin}/module/zor/www/?fresh=${Math.random()}#${hash}`;
const sessionOf = (page: Page, prefix: string) =>
  page.evaluate((start) => {
    const key = Object.keys(localStorage).find((one) => one.startsWith(start) && one.endsWith('-appDB.user'));
    return key && (JSON.parse(localStorage.getItem(key)!).ssk as string);
  }, prefix);

test.describe('a link', () => {
  test.use({ signedInAs: 'nobody' });

  test('cannot sign a computer in as the teacher, or switch accounts without confirmation', async ({
    app,
    page,
    browser,
  }) => {
    const colleague = await browser.newPage();
    await colleague.goto(zorAt(app.origin, '/single/login'));
    await signInPupil(colleague, 'wanghui');
    await expect(colleague).toHaveURL(/main\/home/);
    const ssk = await sessionOf(colleague, 'zor:');
    await colleague.close();

    await app.openSubApp('zor');
    await signInPupil(page, 'lizhiqiang');
    await expect(page).toHaveURL(/main\/home/);
    await page.goto(zorAt(app.origin, '/main/authorizeLogin?qrcode=1_3_STRANGER'));
    await expect(page.getByText('扫描电脑或阅卷仪上的二维码')).toBeVisible();
    await expect(page.getByRole('button', { name: '确认登录' })).toHaveCount(0);

    for (const [answer, name] of [
      ['取消', '李志强'],
      ['切换账号', '王慧'],
    ] as const) {
      await page.goto(zorAt(app.origin, `/init?ssk=${ssk}&data={"state":"tab.main"}&from=0&outside=true`));
      await expect(page.getByText(/即将登录“王慧”的账号，并退出您现在的账号“李志强”/)).toBeVisible();
      await page.getByRole('button', { name: answer }).click();
      await page.getByRole('button', { name: '我', exact: true }).click();
      await expect(page.getByText(name).first()).toBeVisible();
    }
  });

  test('signs a teacher in if it opens the app on an iPhone, which passes it before the app has loaded', async ({
    app,
    page,
  }) => {
    await app.openSubApp('zor');
    await signInPupil(page, 'lizhiqiang');
    await expect(page).toHaveURL(/main\/home/);
    const ssk = await sessionOf(page, 'zor:');
    await page.evaluate(() => localStorage.clear());
    await page.addInitScript(
      (link) => document.addEventListener('DOMContentLoaded', () => window.handleOpenURL!(link)),
      `wkzor://?ssk=${ssk}`,
    );
    await page.goto(zorAt(app.origin, '/init'));
    await page.getByRole('button', { name: '我', exact: true }).click();
    await expect(page.getByText('李志强').first()).toBeVisible();
  });

  test('to a screen of the other role redirects a pupil or a teacher to home', async ({ app, page }) => {
    for (const [account, address] of [
      ['chenyuhang', '/main/noticeSend'],
      ['lizhiqiang', '/main/stuHomework'],
    ] as const) {
      await page.goto(zorAt(app.origin, '/single/login'));
      await signInPupil(page, account);
      await expect(page).toHaveURL(/main\/home/);
      await page.goto(zorAt(app.origin, address));
      await expect(page).toHaveURL(/main\/home/);
      await page.getByRole('button', { name: '我', exact: true }).click();
      await expect(page.getByRole('button', { name: '退出登录' })).toBeVisible();
      await page.evaluate(() => localStorage.clear());
    }
  });
});

test("zor inside the main app doesn't touch a teacher's standalone session, and signs out with the parent", async ({
  app,
  page,
  context,
}) => {
  const teacher = await context.newPage();
  await teacher.goto(zorAt(app.origin, '/single/login'));
  await signInPupil(teacher, 'lizhiqiang');
  await teacher.getByRole('button', { name: '我', exact: true }).click();

  await app.open('/main/buyIntroduce365');
  await page.getByRole('button', { name: '同步微课' }).click();
  await expect(subAppIn(page).getByRole('button', { name: /八年级上册 数学/ })).toBeVisible();
  await expect(teacher.getByText('李志强').first()).toBeVisible();
  expect(await sessionOf(page, 'zor:inside:')).toBeTruthy();

  await app.open('/main/home');
  await page.getByRole('button', { name: '我', exact: true }).click();
  await page.getByRole('button', { name: '退出登录' }).click();
  await expect(page.locator('[name=account]')).toBeVisible();
  expect(await sessionOf(page, 'zor:inside:')).toBeUndefined();
  expect(await sessionOf(page, 'zor:')).toBeTruthy();
});

test('an answer sheet left open for eleven minutes can still be saved and handed in', async ({ app, page }) => {
  await page.clock.install();
  await app.open('/main/stuHomeworkAnswer/exam?examID=5075&itemid=5075');
  await expect(page.getByText('答案可手动和自动保存')).toBeVisible();
  await page.clock.runFor(5000);
  await page.getByRole('button', { name: /^第1题/ }).click();
  const renewed = page.waitForResponse(/signinBySsk/);
  await page.clock.fastForward('11:00');
  await renewed;
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await button('文字').first().click();
  await page.getByRole('textbox').fill('39204');
  await button('确定').click();
  const saved = page.waitForResponse(/submitExam\/saveAnswer/);
  await button('保存').click();
  expect(await (await saved).text()).toContain('"status":0');
  await button('返回').click();
  const handedIn = page.waitForResponse(/sjob\/submitExam2/);
  await button('提交').click();
  await button('确定').click();
  expect(await (await handedIn).text()).toContain('"status":0');
});

test('after ten idle hours, home reloads its figures, and a list as many pages as fill the window', async ({
  app,
  page,
}) => {
  await page.clock.install();
  await app.open('/main/home');
  await expect(page.getByRole('button', { name: /未交作业/ })).toBeVisible();
  await page.clock.runFor(5000);
  const renewed = page.waitForRequest(/signinBySsk/);
  const figures = renewed.then(() => page.waitForRequest(/stuhomework/i));
  await page.clock.fastForward('10:00:00');
  await figures;

  await page.setViewportSize({ width: 1280, height: 2400 });
  const thirdPage = () => page.waitForRequest(/start=20/);
  const loaded = thirdPage();
  await app.open('/main/classReview');
  await loaded;
  await page.clock.runFor(5000);
  const reloaded = page.waitForRequest(/signinBySsk/).then(thirdPage);
  await page.clock.fastForward('10:00:00');
  await reloaded;
});
