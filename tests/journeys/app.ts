import { test as base, type Page } from '@playwright/test';
import express from 'express';
import type { Disturbance } from '../../sample-platform/control';
import { startPlatform } from '../../sample-platform/platform';

/** The built app over a sample platform of this test's own. */
class App {
  constructor(readonly page: Page, readonly origin: string) {}

  open(path = '') {
    return this.page.goto(`${this.origin}/${path && `#${path}`}`);
  }

  /** Opens the app as on a later start: consent was given before. */
  async agree() {
    await this.page.addInitScript(() => {
      if (!localStorage.getItem('Marevo-appDB')) localStorage.setItem('Marevo-appDB', '{"disclaimersAgree":true}');
    });
  }

  async signIn(account = '13800138000', password = 'Marevo2026') {
    await this.agree();
    await this.open();
    await this.page.locator('[name=account]').fill(account);
    await this.page.locator('[name=password]').fill(password);
    await this.page.locator('[type=submit]').click();
  }

  /** Tells the platform how the next calls of a route are to end. */
  disturb(disturbance: Disturbance) {
    return this.control('disturb', disturbance);
  }

  push(message: unknown, event = 'msg') {
    return this.control('push', { event, message });
  }

  private async control(action: string, body: unknown) {
    await fetch(`${this.origin}/control/${action}`, {
      method: 'POST', headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body),
    });
  }
}

export const test = base.extend<{ app: App }>({
  app: async ({ page }, use) => {
    const platform = await startPlatform({ pages: () => express.static('dist') });
    await use(new App(page, platform.origin));
    await platform.close();
  },
});

export { expect } from '@playwright/test';
