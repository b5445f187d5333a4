import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Routes } from './types';

const folder = join(import.meta.dirname, 'features');

/** Joins the features' routes; two of one name are a mistake that would hide one of them. */
export function joinRoutes(features: { file: string; routes?: Routes }[]): Routes {
  const owners = new Map<string, string>();
  for (const { file, routes = {} } of features) {
    for (const name of Object.keys(routes)) {
      if (owners.has(name)) throw new Error(`Both ${owners.get(name)} and ${file} answer the route ${name}`);
      owners.set(name, file);
    }
  }
  return Object.assign({}, ...features.map(({ routes }) => routes));
}

/** Every route that the sample platform answers: what the files in `features`, and in folders there, export as `routes`. */
export async function loadRoutes(): Promise<Routes> {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort();
  return joinRoutes(await Promise.all(files.map(async (file) => ({
    file,
    ...await import(/* @vite-ignore */ pathToFileURL(join(folder, file)).href),
  }))));
}
