import type { Page } from '@playwright/test';
import { fakeDevice } from '../fakeDevice';

/** The pages run in a phone, whose own actions are given as the text of an object; `settings` are those of the app's build. */
export async function putIntoPhone(page: Page, actions: string, settings: object = {}) {
  await page.addInitScript(`(${fakeDevice})(${actions});
    document.addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('deviceready')));`);
  await page.route('**/js/conf.js', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `${await response.text()}\nObject.assign(window.appConf, ${JSON.stringify({ terminalType: 0, ...settings })});` });
  });
}
