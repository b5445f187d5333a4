import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

const mainApp = 'marevo';

const settings = readFileSync('www/js/conf.js', 'utf8');

export interface App {
  name: string;
  entry: string;
  /** Where its pages lie below the main app's start page. The main app opens them there. */
  folder: string;
  /** The settings of a sub-app that differ from the main app's. */
  conf?: string;
}

const subApps = readdirSync('src/apps').filter((name) => name !== mainApp && existsSync(`src/apps/${name}/main.ts`));

/** The apps of this repository: each has a `main.ts`. The main app comes first, whose folder holds the others. */
export const apps: App[] = [mainApp, ...subApps]
  .map((name) => ({
    name,
    entry: `src/apps/${name}/main.ts`,
    ...(name === mainApp
      ? { folder: '' }
      : { folder: `module/${name}/www/`, conf: readFileSync(`src/apps/${name}/conf.js`, 'utf8') }),
  }));

/** Where a build leaves the list of an app's parts. */
export const partListOf = ({ name }: App) => `node_modules/.cache/parts-${name}.json`;

export const appStarter = 'src/core/start/appStarter.ts';

/** The serial of the app's files, which is asked for with them. */
export function serialOf({ conf = '' }: App): number {
  const window = { appConf: { appVersion: { sno: 0 } } };
  runInNewContext(settings + conf, { window });
  return window.appConf.appVersion.sno;
}

/** The start page of an app. A sub-app reads the main app's settings, then its own. */
export const startPageOf = ({ folder, conf }: App, preloads: string[] = []) =>
  readFileSync('src/core/start/startPage.html', 'utf8')
    .replaceAll('%MAIN%', folder.replace(/[^/]+/g, '..'))
    .replace('%SETTINGS%', conf ? '\n    <script defer src="js/conf.js"></script>' : '')
    .replace('%PRELOADS%', preloads.join('\n    '));
