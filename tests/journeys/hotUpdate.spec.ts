/*
 * Checks how the app starts from a downloaded update and when it returns to the installed files.
 * The update is the installed build served under another path, so a test can tell by the requested
 * path or the version which of the two runs. The state that carries over between starts is the
 * `appUpdateData` record in `localStorage`, written either by the app after a download or by
 * `storeUpdate` in advance. Routes and stored records must be in place before the page opens,
 * because the choice is made during the start.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { putIntoPhone } from './phone';

test.use({ signedInAs: 'nobody' });

const folder = '2521952_2521999';

/** Serves the installed build from the update's folder, as a stand-in for the update. */
const serveUpdate = (page: Page, path: string, installed = '') =>
  page.route(`**${path}/**`, (route) => route.continue({ url: route.request().url().replace(path, installed) }));

async function storeUpdate(page: Page, path: string, no = 2521952) {
  const hotUpdate = { no, sno: 2521999, version: '2.5.2.1999', path };
  // Init scripts run on every load, reloads included. Without the check for an existing record, a
  // reload would overwrite what the app has stored about the update since, such as its refusal.
  await page.addInitScript((record) => {
    if (!localStorage.getItem('appUpdateData')) localStorage.setItem('appUpdateData', record);
  }, JSON.stringify({ hotUpdate }));
}

/**
 * Runs inside the page. The comparison is with the whole string, so a record that still holds
 * `hotUpdate` beside the refusal does not pass.
 */
const isGivenUp = () => localStorage.getItem('appUpdateData') === '{"refusedSno":2521999}';

const updated = [
  { what: 'the main app', installed: '', no: 2521952 },
  { what: 'a standalone sub-app', installed: '/module/pluvo/www', no: 141226858 },
];

for (const { what, installed, no } of updated) {
  test(`a hot update of ${what} is downloaded, and every later start uses it`, async ({ app, page }) => {
    const path = `/updates/${no}_2521999/www`;
    await putIntoPhone(page, `{ 'HotUpdatePlugin.download': () => {}, 'HotUpdatePlugin.extract': () => '${path}' }`, {
      packageType: 0,
      hotUpdates: 1,
    });
    // For the main app, /updates/2521952_2521999/www/js/app.js is answered with /js/app.js. For
    // the sub-app, its path is replaced by /module/pluvo/www instead.
    await serveUpdate(page, path, installed);
    await app.disturb({
      route: 'shop/app/update',
      reply: {
        status: 0,
        data: {
          apps: [
            {
              updateType: 1,
              version: '2.5.2.1999',
              No: no,
              sNo: 2521999,
              url: 'https://shop.example.com/www.zip',
              size: 1000,
            },
          ],
        },
      },
    });
    await page.goto(`${app.origin}${installed}/#/single/login`);
    // The reload must not come before the app has recorded the update, or the next start would
    // know nothing of it.
    await page.waitForFunction(() => JSON.stringify(localStorage).includes('hotUpdate'));

    // The first start shows that the update is taken up, the second that it stays in use.
    for (let start = 1; start <= 2; start++) {
      const loaded = page.waitForRequest(`**${path}/js/app.js?2521999`);
      await page.reload();
      await loaded;
      await expect(page.getByText('版本号：V2.5.2.1999')).toBeVisible();
      // A start that shows a screen must not count as a failed try, because the update is discarded after two of those.
      await page.waitForFunction(() => Object.values(localStorage).some((value) => value.includes('"tries":0')));
    }
  });
}

/**
 * An update that fails to load is dropped within the first start. One whose script loads but does
 * nothing raises no error, so it takes three starts until the installed files are used.
 */
const damages = [
  { what: 'is not there', file: '**' },
  { what: 'lacks its first screen', file: 'js/PhoneCodeScreen-*.js' },
  { what: 'does nothing', file: 'js/app-*.js', body: '', starts: 3 },
];

for (const { what, file, body, starts = 1 } of damages) {
  test(`the app falls back to the installed files if an update ${what}`, async ({ app, page }) => {
    const path = `/updates/${folder}/www`;
    await putIntoPhone(page, '{}');
    await storeUpdate(page, path);
    await serveUpdate(page, path);
    // Playwright tries the route added last first, so this one overrides `serveUpdate` for the
    // damaged files and leaves the others working.
    await page.route(`**${path}/${file}`, (route) =>
      body === undefined ? route.abort() : route.fulfill({ contentType: 'text/javascript', body }),
    );
    await app.open('/single/phoneLogin');
    // Opening the app was the first start, so `starts = 3` adds two reloads and `starts = 1` adds
    // none.
    for (let start = 1; start < starts; start++) await page.reload();
    await expect(page.getByRole('textbox', { name: '手机号' })).toBeVisible();
    expect(await page.evaluate(() => window.appConf!.appVersion!.sno)).toBe(2521952);
    expect(await page.evaluate(isGivenUp)).toBe(true);
  });
}

test('the app starts from the installed files if the stored update is for an older build', async ({ app, page }) => {
  const path = '/updates/2521951_2521999/www';
  await putIntoPhone(page, '{}');
  // The record names build 2521951 as its base, but the installed build is 2521952, so the update
  // does not fit although its files can be loaded.
  await storeUpdate(page, path, 2521951);
  await serveUpdate(page, path);
  await app.open('/single/phoneLogin');
  await expect(page.getByRole('textbox', { name: '手机号' })).toBeVisible();
  expect(await page.evaluate(() => window.appConf!.appVersion!.sno)).toBe(2521952);
});

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15' });

  test('an update whose temporary copy was deleted is copied again', async ({ app, page }) => {
    // This flag lives in the test process. The page sets it through the exposed function when it
    // calls `FilePlugin.remove`.
    let isThere = false;
    await page.exposeFunction('copyAgain', () => {
      isThere = true;
    });
    await putIntoPhone(
      page,
      `{
      'FilePlugin.directories': () => ({ cache: '/cache', temporary: '/temporary' }),
      'FilePlugin.remove': () => copyAgain(),
      'FilePlugin.copyDirectory': () => { throw { code: 12 } },
    }`,
    );
    // The record points to the copy under /cache, but files are served only under /temporary, so
    // the start succeeds only if the app loads them from there.
    await storeUpdate(page, `/cache/${folder}/www`);
    await serveUpdate(page, `/temporary/${folder}/www`);
    // Until the flag is set, requests for the temporary copy fail as if it were deleted. After
    // that, `fallback` passes them on to the route from `serveUpdate`.
    await page.route('**/temporary/**', (route) => (isThere ? route.fallback() : route.abort()));
    await app.open('/single/login');
    await expect(page.getByText('版本号：V2.5.2.1999')).toBeVisible();
  });
});
