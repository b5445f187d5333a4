import type { Page } from '@playwright/test';

/** What the browser's storage holds once somebody has agreed to the terms. */
export const agreed = { name: 'Marevo-appDB.disclaimersAgree', value: 'true' };

/** Fills in the password form of the sign-in screen. */
export async function fillSignIn(page: Page, account = '13800138000', password = 'Marevo2026') {
  await page.getByRole('button', { name: '密码登录' }).click();
  await page.locator('[name=account]').fill(account);
  await page.locator('[name=password]').fill(password);
  await page.locator('[name=agreement]').check();
}

/** Signs in by password on the sign-in screen. */
export async function signIn(page: Page, account?: string, password?: string) {
  await fillSignIn(page, account, password);
  await page.locator('[type=submit]').click();
}

/** Signs somebody in, in one of the sub-apps. */
export async function signInPupil(page: Page, account = 'chenshihan', password = 'Marevo2026') {
  await page.locator('[name=account]').fill(account);
  await page.locator('[name=password]').fill(password);
  await page.locator('[type=submit]').click();
}
