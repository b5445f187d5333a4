import type { Page } from '@playwright/test';

/** Signs in by password on the sign-in screen. */
export async function signIn(page: Page, account = '13800138000', password = 'Marevo2026') {
  await page.getByRole('button', { name: '密码登录' }).click();
  await page.locator('[name=account]').fill(account);
  await page.locator('[name=password]').fill(password);
  await page.locator('[name=agreement]').check();
  await page.locator('[type=submit]').click();
}
