import { dirname, join } from 'node:path/posix';
import { expect, it } from 'vitest';

const routes = import.meta.glob<string>('./**/*.ts', { query: '?raw', import: 'default', eager: true });
const readers = import.meta.glob<string>(['../src/**/*.{ts,vue}', '!../src/**/*.test.ts', '!../src/core/requests/**'], { query: '?raw', import: 'default', eager: true });

/** What a file imports, by the name it has there: the module and the name in it. */
function importsOf(file: string, text: string) {
  const found = [...text.matchAll(/import (?:type )?\{([^}]*)\} from '([@.][^']*)'/g)].flatMap(([, names, path]) => names!.split(',').map((entry) => {
    const [name, local = name] = entry.replace(/\btype /, '').trim().split(' as ');
    const module = path!.startsWith('@') ? path!.replace('@', '../src') : join(dirname(file), path!);
    return [local!, `${module.replace('.vue', '')} ${name}`] as const;
  }));
  return new Map(found);
}

it('holds every reply that an app reads by `dataOf` against a route of the sample platform', () => {
  const held = new Set(Object.entries(routes).flatMap(([file, text]) => {
    const imports = importsOf(file, text);
    return [...text.matchAll(/Reply<typeof (\w+)>/g)].map(([, name]) => imports.get(name!));
  }));
  const left = Object.entries(readers).flatMap(([file, text]) => {
    const imports = importsOf(file, text);
    const home = file.replace(/\.(ts|vue)$/, '');
    // `anything` is only handed on; `wanted` is named by who calls.
    return [...text.matchAll(/\bdataOf\((?:maybe\()?(?!anything,|wanted,)(\w+)\)?(,|\()/g)]
      .filter(([, name, next]) => next === '(' || !held.has(imports.get(name!) ?? `${home} ${name}`)).map(([, name]) => `${file}: ${name}`);
  });
  expect(left).toEqual([]);
});
