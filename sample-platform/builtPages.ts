import { readFileSync } from 'node:fs';
import compression from 'compression';
import express from 'express';

/** Returns a file's `Cache-Control`: a year if its name has a hash, a day for images, otherwise revalidate every time. */
function cacheRule(path: string) {
  if (/-[\w-]{8}\.\w+$/.test(path)) return 'public, max-age=31536000, immutable';
  return /\/img\//.test(path) ? 'public, max-age=86400' : 'no-cache';
}

/** The Content Security Policy recommended in docs/hosting.md. */
export const policy = /Content-Security-Policy "(.+?)"/.exec(readFileSync('docs/hosting.md', 'utf8'))![1]!;

const folder = (path: string, headers: Record<string, string> = {}) =>
  express.static(path, {
    setHeaders: (response, file) => void response.set({ ...headers, 'Cache-Control': cacheRule(file) }),
  });

/** Serves the output of `npm run build` with the recommended headers, and the gallery at /gallery/. */
export const builtPages = () =>
  express
    .Router()
    .use(compression())
    .use(folder('dist', { 'Content-Security-Policy': policy }))
    .use('/gallery', folder('dist-gallery'));
