import { chromium } from '@playwright/test';
import { findProgram, isProgram } from './programs.ts';

/**
 * Returns the path of Chromium: `CHROMIUM_PATH` if set, otherwise one on the PATH
 * (the headless shell first), otherwise Playwright's own.
 */
export const findChromium = () =>
  process.env.CHROMIUM_PATH ??
  ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'].map(findProgram).find(Boolean) ??
  [chromium.executablePath()].find(isProgram);

/** Returns the browser for tests and screenshots, or throws with advice. */
export function chromiumPath(): string {
  const path = findChromium();
  if (!path)
    throw new Error(
      'No Chromium found: install it with `npm run browsers` or by hand, or name its program in CHROMIUM_PATH',
    );
  return path;
}
