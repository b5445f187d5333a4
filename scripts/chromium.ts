import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from '@playwright/test';

function isProgram(path: string) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** CHROMIUM_PATH, or the lightest one on PATH, or the test runner's own. */
function findChromium() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'];
  return process.env.CHROMIUM_PATH
    ?? [...names.flatMap((name) => folders.map((folder) => join(folder, name))), chromium.executablePath()].find(isProgram);
}

const missing = 'No Chromium here, and none could be fetched: install it (Debian: apt install chromium-headless-shell), or name its program in CHROMIUM_PATH';

/** The browser for tests and pictures. */
export function chromiumPath(): string {
  const found = findChromium();
  if (!found) throw new Error(missing);
  return found;
}

// Before the tests: fetches a browser where there is none.
if (process.argv[1] === import.meta.filename && !findChromium()) {
  console.log('Fetching a browser for the tests…');
  spawnSync('npx', ['playwright', 'install', 'chromium'], { stdio: 'ignore', shell: true });
  if (!findChromium()) {
    console.error(missing);
    process.exit(1);
  }
}
