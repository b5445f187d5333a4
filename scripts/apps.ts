import { existsSync, readdirSync } from 'node:fs';

const mainApp = 'marevo';

/** The apps of this repository: each has a `main.ts`. */
export const apps = readdirSync('src/apps')
  .filter((name) => existsSync(`src/apps/${name}/main.ts`))
  .map((name) => ({
    name,
    entry: `src/apps/${name}/main.ts`,
    /** Where its pages lie below the start page of the main app, which opens them there. */
    folder: name === mainApp ? '' : `module/${name}/www/`,
  }));

export type BuiltApp = typeof apps[number];

export const appStarter = 'src/core/start/appStarter.ts';
export const startPage = 'src/core/start/startPage.html';
