/** Installs whichever browsers for the journeys are missing: a current Chromium, Chromium 80 and WebKit. */
import { existsSync } from 'node:fs';
import { chromiumPath, findChromium } from './chromium.ts';
import { canRunOldChromium, fetchOldChromium, oldChromiumPath } from './oldChromium.ts';
import { aptInstall, findProgram, run } from './programs.ts';

// Ways to install Chromium. They are tried in this order until one works.
const chromiumInstalls = [
  () => aptInstall('chromium-headless-shell fonts-noto-cjk'),
  () => run('npx playwright install --with-deps chromium'),
  () => run('npx playwright install chromium'),
];
if (!findChromium()) chromiumInstalls.some((install) => install());
console.log(`Chromium: ${chromiumPath()}`);

if (canRunOldChromium && !existsSync(oldChromiumPath)) fetchOldChromium();

// If this fails, the journeys in WebKit are skipped.
if (!findProgram('WebKitWebDriver') || !findProgram('Xvfb')) aptInstall('webkit2gtk-driver xvfb fonts-noto-cjk');
