/** Prints the download size of each app's first visit, and its five largest files. Fails above the limit. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { apps, appStarter, chunkListOf, type App } from './apps.ts';

/**
 * `imports` holds keys of the manifest, whereas `file` and `css` hold paths in the build folder.
 */
interface ManifestEntry {
  file: string;
  src?: string;
  imports?: string[];
  css?: string[];
}

const limit = 150;

const show = (size: number, name: string) => console.log(`${size.toFixed(1).padStart(8)} kB  ${name}`);

function isWithinLimit(app: App) {
  const { name, folder, entry } = app;
  const build = join('dist', folder);
  const manifest: Record<string, ManifestEntry> = JSON.parse(readFileSync(chunkListOf(app), 'utf8'));
  const sizeOf = (file: string) => gzipSync(readFileSync(join(build, file))).length / 1000;

  // Collects a chunk, its styles and, recursively, its static imports. The recursive calls share
  // `found`, so a chunk reached twice, even in a cycle, is followed once.
  function filesOf(source: string, found = new Set<string>()) {
    const part = manifest[source];
    if (!part) throw new Error(`The build of ${name} holds no ${source}`);
    if (found.has(part.file)) return found;
    found.add(part.file);
    part.css?.forEach((file) => found.add(file));
    part.imports?.forEach((other) => filesOf(other, found));
    return found;
  }

  // The set counts a file that both entries need only once: 60 kB and 50 kB with 20 kB in common
  // make 90 kB.
  const needed = new Set([appStarter, entry].flatMap((source) => [...filesOf(source)]));
  const total = [...needed].reduce((sum, file) => sum + sizeOf(file), 0);
  const all = new Set(Object.values(manifest).flatMap(({ file, css = [] }) => [file, ...css]));
  show(total, `first visit to ${name}, compressed (at most ${limit})`);
  [...all]
    .map((file) => [sizeOf(file), file] as const)
    .sort(([a], [b]) => b - a)
    .slice(0, 5)
    .forEach(([size, file]) => show(size, `  ${file}`));
  return total <= limit;
}

// `map` finishes before `every` starts, so the sizes of all apps are printed even if the first is
// above the limit.
if (!apps.map(isWithinLimit).every(Boolean)) {
  console.error('A first visit has grown above its limit: load what is heavy where it is used.');
  process.exit(1);
}
