import { readFileSync } from 'node:fs';
import compression from 'compression';
import express from 'express';

/** A file with a hash in its name never changes. Pictures hardly do. All others are asked for each time. */
function cacheRule(path: string) {
  if (/-[\w-]{8}\.\w+$/.test(path)) return 'public, max-age=31536000, immutable';
  return /\/img\//.test(path) ? 'public, max-age=86400' : 'no-cache';
}

/** What the guide lets pages run. */
export const policy = /Content-Security-Policy "(.+?)"/.exec(readFileSync('docs/hosting.md', 'utf8'))![1]!;

const folder = (path: string, headers: Record<string, string> = {}) => express.static(path, {
  setHeaders: (response, file) => void response.set({ ...headers, 'Cache-Control': cacheRule(file) }),
});

/** Serves what `npm run build` has made as an operator should, with the gallery at /gallery/. */
export const builtPages = () => express.Router()
  .use(compression())
  .use(folder('dist', { 'Content-Security-Policy': policy }))
  .use('/gallery', folder('dist-gallery'));
