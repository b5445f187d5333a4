/*
 * Compares source texts without running them: the shapes named in `Reply<typeof …>` under this
 * folder and those the app sources pass to `dataOf`. `importsOf` turns local names on both sides
 * into the same key, so aliases and relative paths don't matter.
 */
import { dirname, join } from 'node:path/posix';
import { expect, it } from 'vitest';

const routes = import.meta.glob<string>('./**/*.ts', { query: '?raw', import: 'default', eager: true });
const readers = import.meta.glob<string>(['../src/**/*.{ts,vue}', '!../src/**/*.test.ts', '!../src/core/requests/**'], {
  query: '?raw',
  import: 'default',
  eager: true,
});

/** Maps each name that a file imports to its module and exported name. */
function importsOf(file: string, text: string) {
  const found = [...text.matchAll(/import (?:type )?\{([^}]*)\} from '([@.][^']*)'/g)].flatMap(([, names, path]) =>
    names!.split(',').map((entry) => {
      const [name, local = name] = entry
        .replace(/\btype /, '')
        .trim()
        .split(' as ');
      const module = path!.startsWith('@') ? path!.replace('@', '../src') : join(dirname(file), path!);
      // The key drops `.vue` and keeps the exported name, so `{ a as b }` from `@/x.vue` maps `b`
      // to `../src/x a`.
      return [local!, `${module.replace('.vue', '')} ${name}`] as const;
    }),
  );
  return new Map(found);
}

it('every reply that an app reads with `dataOf` is type-checked by a route of the sample platform', () => {
  const held = new Set(
    Object.entries(routes).flatMap(([file, text]) => {
      const imports = importsOf(file, text);
      return [...text.matchAll(/Reply<typeof (\w+)>/g)].map(([, name]) => imports.get(name!));
    }),
  );
  const left = Object.entries(readers).flatMap(([file, text]) => {
    const imports = importsOf(file, text);
    const home = file.replace(/\.(ts|vue)$/, '');
    // Skip `anything`, which has no fields to check, and `wanted`, a shape passed in by the caller.
    return [...text.matchAll(/\bdataOf\((?:maybe\()?(?!anything,|wanted,)(\w+)\)?(,|\()/g)]
      .filter(([, name, next]) => next === '(' || !held.has(imports.get(name!) ?? `${home} ${name}`))
      .map(([, name]) => `${file}: ${name}`);
  });
  expect(left).toEqual([]);
});
