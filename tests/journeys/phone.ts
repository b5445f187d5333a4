import type { Page } from '@playwright/test';
import { fakeDevice } from '../fakeDevice';

/** Runs the page in a fake phone. `actions` is the source text of an object of native actions; `settings` override `appConf`. */
export async function putIntoPhone(page: Page, actions: string, settings: object = {}) {
  await page.addInitScript(`(${fakeDevice})(${actions});
    document.addEventListener('DOMContentLoaded', () => document.dispatchEvent(new Event('deviceready')));`);
  await page.route('**/js/conf.js', async (route) => {
    const response = await route.fetch();
    await route.fulfill({
      response,
      body: `${await response.text()}\nObject.assign(window.appConf, ${JSON.stringify({ terminalType: 0, ...settings })});`,
    });
  });
}

/** Fakes a phone on which each photo is recognised as the next of these answer cards. */
export const photographCards = (page: Page, origin: string, cards: object[]) =>
  putIntoPhone(
    page,
    `(() => {
    const cards = ${JSON.stringify(cards)};
    const entry = (path) => ({ name: path.split('/').pop(), nativeURL: path, localURL: '/files/answer-1.jpg' });
    return {
      'CameraPlugin.getPicture': () => 'file:///cache/photo.jpg',
      'FilePlugin.resolve': entry,
      'FilePlugin.move': (from, to) => entry(to),
      'FileTransferPlugin.upload': () => ({ response: '{"status":"ok","msg":"${origin}/files/answer-2.jpg"}' }),
      'IasPlugin.recognize': () => cards.shift(),
    };
  })()`,
    { packageType: 0 },
  );
