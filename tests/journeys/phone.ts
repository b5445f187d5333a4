import type { Page } from '@playwright/test';
import { fakeDevice } from '../fakeDevice';

/** The pages run in a phone, whose own actions are given as the text of an object. */
export async function putIntoPhone(page: Page, actions: string) {
  await page.addInitScript(`(${fakeDevice})(${actions});
    document.addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('deviceready')));`);
  await page.route('**/js/conf.js', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `${await response.text()}\nwindow.appConf.terminalType = 0;` });
  });
}
