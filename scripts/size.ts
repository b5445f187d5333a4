/** Prints what the sign-in screen needs on a first visit, and the ten largest files; fails above the limit. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

interface ManifestEntry {
  file: string;
  src?: string;
  imports?: string[];
  css?: string[];
}

const limit = 150;
const build = 'dist';
const firstVisit = [
  'src/core/start/appStarter.ts',
  'src/apps/marevo/main.ts',
  'src/apps/marevo/signIn/SignInScreen.vue',
];

const manifest: Record<string, ManifestEntry> = JSON.parse(readFileSync(join(build, '.vite/manifest.json'), 'utf8'));

function filesOf(name: string, found = new Set<string>()) {
  const entry = manifest[name];
  if (!entry) throw new Error(`The build holds no ${name}`);
  if (found.has(entry.file)) return found;
  found.add(entry.file);
  entry.css?.forEach((file) => found.add(file));
  entry.imports?.forEach((other) => filesOf(other, found));
  return found;
}

const sizeOf = (file: string) => gzipSync(readFileSync(join(build, file))).length / 1000;
const show = (size: number, name: string) => console.log(`${size.toFixed(1).padStart(8)} kB  ${name}`);

const needed = new Set(firstVisit.flatMap((name) => [...filesOf(name)]));
const total = [...needed].reduce((sum, file) => sum + sizeOf(file), 0);
const all = new Set(Object.values(manifest).flatMap(({ file, css = [] }) => [file, ...css]));

show(total, `first visit to the sign-in screen, compressed (at most ${limit})`);
[...all].map((file) => [sizeOf(file), file] as const).sort(([a], [b]) => b - a).slice(0, 10).forEach(([size, file]) => show(size, file));

if (total > limit) {
  console.error('The first visit has grown above its limit: load what is heavy where it is used.');
  process.exit(1);
}
