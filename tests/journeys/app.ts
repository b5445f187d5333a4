import { test as base, type Page } from '@playwright/test';
import express from 'express';
import type { Disturbance } from '../../sample-platform/control';
import { devPages } from '../../sample-platform/devPages';
import { startPlatform } from '../../sample-platform/platform';
import { signIn } from '../../scripts/signIn';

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

  async signIn(account?: string, password?: string) {
    await this.agree();
    await this.open();
    await signIn(this.page, account, password);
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

/** The gallery of components, served from the sources as `npm start` does. */
export class Gallery extends App {
  override open(page = '') {
    return this.page.goto(`${this.origin}/gallery#/${page}`);
  }
}

export const test = base.extend<{ app: App; gallery: Gallery }, { sources: string }>({
  sources: [async ({}, use) => {
    const platform = await startPlatform({ pages: devPages });
    await use(platform.origin);
    await platform.close();
  }, { scope: 'worker', timeout: 60_000 }],
  gallery: ({ page, sources }, use) => use(new Gallery(page, sources)),

  app: async ({ page }, use) => {
    const platform = await startPlatform({ pages: () => express.static('dist') });
    await use(new App(page, platform.origin));
    await platform.close();
  },
});

export { expect } from '@playwright/test';
