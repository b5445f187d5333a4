/** Builds every app into `dist`. Also builds the component gallery into `dist-gallery`, because browser tests use it. */
import {
  appendFileSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, gzip } from 'node:zlib';
import { build } from 'vite';
import { apps, chunkListOf } from './apps.ts';
import { startFiles } from './start-files.ts';

const logLevel = 'warn';

/** Deletes an app's last build, but not the sub-apps in the main app's `module` folder. */
function clear(folder: string) {
  if (!existsSync(folder)) return;
  for (const name of readdirSync(folder)) if (name !== 'module') rmSync(join(folder, name), { recursive: true });
}

/**
 * Writes Brotli and gzip copies of the scripts, styles and SVGs that have a hash in their name.
 * Compressing at build time allows a higher level than a server can afford per request.
 */
async function compress(folder: string) {
  const texts = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((name) =>
    /-[\w-]{8}\.(js|mjs|css|svg)$/.test(name),
  );
  await Promise.all(
    texts.map(async (name) => {
      const file = join(folder, name);
      const text = readFileSync(file);
      writeFileSync(`${file}.br`, await promisify(brotliCompress)(text));
      writeFileSync(`${file}.gz`, await promisify(gzip)(text, { level: 9 }));
    }),
  );
}

export async function buildAll() {
  for (const app of apps) {
    const outDir = join('dist', app.folder);
    clear(outDir);
    await build({ logLevel, plugins: [startFiles(app)], build: { outDir, emptyOutDir: false } });
    // Append the licence notices for third-party code that is embedded in our libraries. The bundler cannot find those itself.
    appendFileSync(join(outDir, 'licenses.md'), readFileSync('scripts/notices.md'));
    // Move the manifest out of `dist`: only `npm run size` needs it.
    mkdirSync(dirname(chunkListOf(app)), { recursive: true });
    renameSync(join(outDir, '.vite/manifest.json'), chunkListOf(app));
    rmSync(join(outDir, '.vite'), { recursive: true });
  }
  await compress('dist');
  await build({
    logLevel,
    configFile: resolve('vite.config.ts'),
    root: 'src/gallery',
    publicDir: resolve('www'),
    build: { outDir: resolve('dist-gallery'), emptyOutDir: true },
  });
}

if (process.argv[1] === import.meta.filename) await buildAll();
