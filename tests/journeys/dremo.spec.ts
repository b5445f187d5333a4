import { signInPupil } from '../../scripts/signIn';
import { expect, test } from './app';

for (const [device, viewport] of Object.entries({ phone: { width: 360, height: 640 }, 'lying tablet': { width: 1280, height: 800 } })) {
  test.describe(`on a ${device}`, () => {
    test.use({ viewport });

    test('the tile opens the textbook courses, and back returns to the main app', async ({ app, page }) => {
      await app.open('/main/home');
      await page.getByRole('button', { name: '数学同步课程' }).click();
      const dremo = page.frameLocator('iframe');
      await expect(dremo.getByRole('heading', { name: '这个功能还在准备中' })).toBeVisible();
      await dremo.getByRole('button', { name: '返回' }).first().click();
      await expect(page.locator('iframe')).toHaveCount(0);
    });
  });
}

test.describe('alone', () => {
  test.use({ signedInAs: 'nobody' });

  test('a pupil of any stage signs in; a parent is refused', async ({ app, page }) => {
    await app.openSubApp('dremo');
    await signInPupil(page, '13800138000');
    await expect(page.getByText('身份不符，登录无效')).toBeVisible();
    await signInPupil(page, 'chenyuhang');
    await page.getByRole('button', { name: '我的' }).click();
    await expect(page.getByRole('heading', { name: '陈宇航' })).toBeVisible();
    await page.getByRole('button', { name: '学习', exact: true }).click();
    await page.getByRole('button', { name: '直播课表' }).click();
    await expect(page.getByText('一次函数的图象与性质')).toBeVisible();
  });
});
