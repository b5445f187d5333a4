import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

test('a parent opens zor for a child, and back returns to the main app', async ({ app, page }) => {
  await app.open('/main/home');
  await page.evaluate(() => { location.hash = '/main/buyIntroduce365'; });
  await page.getByRole('button', { name: '同步微课' }).click();
  const zor = page.frameLocator('iframe');
  await zor.getByRole('button', { name: /八年级上册 数学/ }).click();
  await expect(zor.getByRole('heading', { name: '数学 八年级上册' })).toBeVisible();
  await zor.getByRole('button', { name: '返回' }).first().click();
  await zor.getByRole('button', { name: '返回' }).first().click();
  await expect(page.locator('iframe')).toHaveCount(0);
});

test.describe('alone', () => {
  test.use({ signedInAs: 'nobody' });

  for (const [account, name, own] of [
    ['lizhiqiang', '李志强', '我的微课'],
    ['chenyuhang', '陈宇航', '我的收藏'],
    ['13800138000', '林晓梅', '孩子 陈宇航'],
  ] as const) {
    test(`${name} signs in and has a home of that role`, async ({ app, page }) => {
      await app.openSubApp('zor');
      await signInPupil(page, account);
      await expect(page.getByText(name, { exact: true })).toBeVisible();
      await page.getByRole('button', { name: own }).click();
      await expect(page.getByText(own === '我的微课' ? /共被收藏/ : own === '我的收藏' ? '向左滑动' : '陈诗涵')).toBeVisible();
    });
  }

  test('a parent without a child gets one by the way', async ({ app, page }) => {
    await app.openSubApp('zor');
    await page.getByRole('button', { name: '注册新账号' }).click();
    await page.getByRole('radio', { name: '家长' }).click();
    await page.locator('[name=account]').fill('13911112222');
    await page.locator('[name=new-password]').fill('secret12');
    await page.getByRole('button', { name: '下一步' }).click();
    await page.getByLabel('验证码').pressSequentially('2468');
    await page.locator('[name=name]').fill('周敏');
    await page.getByRole('button', { name: '下一步' }).click();
    await expect(page.getByRole('button', { name: '孩子 新同学' })).toBeVisible();
  });
});
