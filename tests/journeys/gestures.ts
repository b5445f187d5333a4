import type { Locator, Page } from '@playwright/test';

/**
 * Waits until an element that has just opened stands still and takes taps. `hover()` and `click()` don't suffice,
 * because they take two equal frames for a standstill, and a transition may begin only after those.
 */
export const untilStill = (element: Locator) =>
  element.evaluate(async (one) => {
    // Vue marks an element with "…-enter-…" classes from its insertion on, before its transition begins.
    while (
      document.querySelector('.shield') ||
      one.closest('[class*="-enter-"]') ||
      document
        .getAnimations()
        .some(
          ({ effect, playState }) =>
            playState === 'running' &&
            effect?.getComputedTiming().endTime !== Infinity &&
            (effect as KeyframeEffect).target?.contains(one),
        )
    ) {
      await new Promise(requestAnimationFrame);
    }
  });

/** Drags with the mouse, as in a desktop browser, from the element's centre. */
export async function drag(page: Page, from: Locator, x: number, y: number) {
  await untilStill(from);
  // A trial click scrolls the element into view and waits until nothing covers it.
  await from.click({ trial: true });
  const box = (await from.boundingBox())!;
  const [left, top] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(left, top);
  await page.mouse.down();
  await page.mouse.move(left + x, top + y, { steps: 6 });
  await page.mouse.up();
}

/** Drags with a finger from the element's centre. Unlike `scrollIntoView()`, this scrolls only what a finger can scroll. */
export async function swipe(page: Page, from: Locator, y: number) {
  const box = (await from.boundingBox())!;
  const [left, top] = [box.x + box.width / 2, box.y + box.height / 2];
  const client = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', moved: number) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: left, y: top + moved }] });
  await touch('touchStart', 0);
  for (let step = 1; step <= 10; step++) await touch('touchMove', (y * step) / 10);
  await client.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await client.detach();
}

/** Resizes the window, as turning the phone or opening the keyboard does, and waits until the page has drawn the new size. */
export async function resize(page: Page, width: number, height: number) {
  await page.setViewportSize({ width, height });
  await page.waitForFunction(`innerWidth === ${width} && innerHeight === ${height}`);
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve))));
}
