import type { Locator, Page } from '@playwright/test';

/** Drags with the mouse, as in a desktop browser. */
export async function drag(page: Page, from: Locator, x: number, y: number) {
  // A trial click waits for the page transition to end.
  await from.click({ trial: true });
  const box = (await from.boundingBox())!;
  const [left, top] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(left, top);
  await page.mouse.down();
  await page.mouse.move(left + x, top + y, { steps: 6 });
  await page.mouse.up();
}

/** Resizes the window, as turning the phone or opening the keyboard does, and waits until the page has drawn the new size. */
export async function resize(page: Page, width: number, height: number) {
  await page.setViewportSize({ width, height });
  await page.waitForFunction(`innerWidth === ${width} && innerHeight === ${height}`);
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve))));
}
