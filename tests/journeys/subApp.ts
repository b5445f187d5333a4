import type { Page } from '@playwright/test';

/** The frame of the sub-app that is open in the main app. The next one may stand ready in another, unseen. */
export const subAppFrame = (page: Page) => page.locator('iframe').filter({ visible: true });

/** The pages in it. */
export const subAppIn = (page: Page) => subAppFrame(page).contentFrame();
