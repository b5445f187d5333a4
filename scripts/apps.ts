import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';

const mainApp = 'marevo';

const settings = readFileSync('www/js/conf.js', 'utf8');

export interface App {
  name: string;
  entry: string;
  /** The app's folder, relative to the main app's start page. The main app opens it from there. */
  folder: string;
  /** Source text of a sub-app's `conf.js`, which overrides the main app's settings. */
  conf?: string;
}

const subApps = readdirSync('src/apps').filter((name) => name !== mainApp && existsSync(`src/apps/${name}/main.ts`));

/** All apps: the folders with a `main.ts`. The main app comes first, because its output folder contains the others. */
export const apps: App[] = [mainApp, ...subApps].map((name) => ({
  name,
  entry: `src/apps/${name}/main.ts`,
  ...(name === mainApp
    ? { folder: '' }
    : { folder: `module/${name}/www/`, conf: readFileSync(`src/apps/${name}/conf.js`, 'utf8') }),
}));

/** Returns the path where the build stores an app's chunk manifest. */
export const chunkListOf = ({ name }: App) => `node_modules/.cache/parts-${name}.json`;

export const appStarter = 'src/core/start/appStarter.ts';

/** Returns the app's build number (`sno`), which is appended to its start script's URL. */
export function serialOf({ conf = '' }: App): number {
  const window = { appConf: { appVersion: { sno: 0 } } };
  runInNewContext(settings + conf, { window });
  return window.appConf.appVersion.sno;
}

/** Returns the HTML of an app's start page. A sub-app's page loads the main app's settings, then its own. */
export const startPageOf = ({ folder, conf }: App, preloads: string[] = []) =>
  readFileSync('src/core/start/startPage.html', 'utf8')
    .replaceAll('%MAIN%', folder.replace(/[^/]+/g, '..'))
    .replace('%SETTINGS%', conf ? '\n    <script defer src="js/conf.js"></script>' : '')
    .replace('%PRELOADS%', preloads.join('\n    '));
