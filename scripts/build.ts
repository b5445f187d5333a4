/** Builds every app into `dist`, and the gallery, for the browser journeys, into `dist-gallery`. */
import { existsSync, mkdirSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { build } from 'vite';
import { apps, partListOf } from './apps.ts';
import { startFiles } from './start-files.ts';

const logLevel = 'warn';

/** Takes away an app's last build. The main app's folder holds the sub-apps, which stay. */
function clear(folder: string) {
  if (!existsSync(folder)) return;
  for (const name of readdirSync(folder)) if (name !== 'module') rmSync(join(folder, name), { recursive: true });
}

export async function buildAll() {
  for (const app of apps) {
    const outDir = join('dist', app.folder);
    clear(outDir);
    await build({ logLevel, plugins: [startFiles(app)], build: { outDir, emptyOutDir: false } });
    // For `npm run size`; visitors have no need of it.
    mkdirSync(dirname(partListOf(app)), { recursive: true });
    renameSync(join(outDir, '.vite/manifest.json'), partListOf(app));
    rmSync(join(outDir, '.vite'), { recursive: true });
  }
  await build({
    logLevel,
    configFile: resolve('vite.config.ts'),
    root: 'src/gallery',
    publicDir: resolve('www'),
    build: { outDir: resolve('dist-gallery'), emptyOutDir: true },
  });
}

if (process.argv[1] === import.meta.filename) await buildAll();
