import type { Page } from '@playwright/test';

/** The visible sub-app frame in the main app. Another, hidden frame may hold a preloaded sub-app. */
export const subAppFrame = (page: Page) => page.locator('iframe').filter({ visible: true });

export const subAppIn = (page: Page) => subAppFrame(page).contentFrame();
