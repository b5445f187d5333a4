/**
 * Takes screenshots of the running app (`npm start`) at four sizes, the last a landscape tablet:
 *   npm run look -- '/main/home' /tmp/home
 * The browser signs in first, unless `--out` is given. `--gallery` shows a component's page:
 *   npm run look -- '/prompt' /tmp/prompt --gallery
 * `--app=pluvo` opens a sub-app, signed in as a pupil. `--as=lizhiqiang` picks another account (see docs/testing.md).
 */
import { chromium } from '@playwright/test';
import { chromiumPath } from './chromium.ts';
import { agreed, signIn, signInPupil } from './signIn.ts';

const [path = '/main/home', target = '/tmp/look', ...flags] = process.argv.slice(2);
const valueOf = (name: string) => flags.find((flag) => flag.startsWith(`--${name}=`))?.slice(name.length + 3);
const subApp = valueOf('app');
const origin = process.env.ORIGIN ?? 'http://127.0.0.1:4173';
const sizes = [
  [360, 640],
  [390, 844],
  [768, 1024],
  [1280, 800],
] as const;

const browser = await chromium.launch({ executablePath: chromiumPath() });
for (const [width, height] of sizes) {
  const page = await browser.newPage({
    viewport: { width, height },
    deviceScaleFactor: 1,
    isMobile: true,
    hasTouch: true,
  });
  page.on('console', (message) => message.type() === 'error' && console.log(message.text()));
  page.on('pageerror', (error) => console.log(error));
  await page.addInitScript(({ name, value }) => localStorage.setItem(name, value), agreed);
  const isGallery = flags.includes('--gallery');
  const folder = subApp ? `module/${subApp}/www/` : '';
  if (!isGallery && !flags.includes('--out')) {
    await page.goto(`${origin}/${folder}#${subApp === 'svapp' ? '/login' : '/single/login'}`);
    await (subApp ? signInPupil : signIn)(page, valueOf('as'));
    await page.waitForURL(/main\/home|tabs/);
  }
  await page.goto(`${origin}/${isGallery ? 'gallery' : folder}#${path}`);
  await page.waitForTimeout(1500);
  const file = `${target}-${width}.png`;
  await page.screenshot({ path: file });
  console.log(file);
  await page.close();
}
await browser.close();
