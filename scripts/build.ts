/** Builds every app into `dist`, and the gallery, for the browser journeys, into `dist-gallery`. */
import { resolve } from 'node:path';
import { build } from 'vite';
import { apps } from './apps.ts';
import { startFiles } from './start-files.ts';

const logLevel = 'warn';

export async function buildAll() {
  for (const app of apps) {
    await build({
      logLevel,
      plugins: [startFiles(app)],
      build: { outDir: `dist/${app.folder}` },
    });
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
