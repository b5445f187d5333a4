import type { Page } from '@playwright/test';

/** The `localStorage` entry which records that the user has accepted the terms. */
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

/** Signs in to a sub-app with any account, by default a pupil's. */
export async function signInPupil(page: Page, account = 'chenshihan', password = 'Marevo2026') {
  await page.locator('[name=account]').fill(account);
  await page.locator('[name=password]').fill(password);
  await page.locator('[type=submit]').click();
}
