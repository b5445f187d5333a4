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

/** Each photo that the phone takes shows the next of these answer cards. */
export const photographCards = (page: Page, origin: string, cards: object[]) => putIntoPhone(page, `(() => {
    const cards = ${JSON.stringify(cards)};
    const entry = (path) => ({ name: path.split('/').pop(), nativeURL: path, localURL: '/files/answer-1.jpg' });
    return {
      'CameraPlugin.getPicture': () => 'file:///cache/photo.jpg',
      'FilePlugin.resolve': entry,
      'FilePlugin.move': (from, to) => entry(to),
      'FileTransferPlugin.upload': () => ({ response: '{"status":"ok","msg":"${origin}/files/answer-2.jpg"}' }),
      'IasPlugin.recognize': () => cards.shift(),
    };
  })()`, { packageType: 0 });
