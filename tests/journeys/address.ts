import type { Page } from '@playwright/test';

/** Adds a postal address to an order that has none, and returns to the order. */
export async function addAddress(page: Page) {
  await page.getByText('还没有收货地址').click();
  await page.getByLabel('收件人').fill('陈诗涵');
  await page.getByLabel('手机号码').fill('13800138009');
  await page.getByRole('button', { name: /选择地区/ }).click();
  await page.getByRole('button', { name: '确定' }).click();
  await page.getByLabel('详细地址').fill('青禾路1号');
  await page.getByRole('button', { name: '保存' }).click();
}
