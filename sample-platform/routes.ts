import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Routes } from './types';

const folder = join(import.meta.dirname, 'features');

/** Expands a name with several prefixes, such as "parents|selvo/user/signout", into one route name per prefix. */
const namesOf = (name: string) => {
  const [words = '', ...route] = name.split('/');
  return words.split('|').map((word) => [word, ...route].join('/'));
};

/** Merges the features' routes. Throws on a duplicate name, because one route would hide the other. */
export function joinRoutes(features: { file: string; routes?: Routes }[]): Routes {
  const owners = new Map<string, string>();
  const joined: Routes = {};
  for (const { file, routes = {} } of features) {
    for (const [names, route] of Object.entries(routes)) {
      for (const name of namesOf(names)) {
        if (owners.has(name)) throw new Error(`Both ${owners.get(name)} and ${file} answer the route ${name}`);
        owners.set(name, file);
        joined[name] = route;
      }
    }
  }
  return joined;
}

/** Loads all routes: the `routes` export of every file in `features` and its subfolders. */
export async function loadRoutes(): Promise<Routes> {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort();
  return joinRoutes(
    await Promise.all(
      files.map(async (file) => ({
        file,
        ...(await import(/* @vite-ignore */ pathToFileURL(join(folder, file)).href)),
      })),
    ),
  );
}
