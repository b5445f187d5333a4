import compression from 'compression';
import express from 'express';

/** A file with a hash in its name never changes. Pictures hardly do. All others are asked for each time. */
function cacheRule(path: string) {
  if (/-[\w-]{8}\.\w+$/.test(path)) return 'public, max-age=31536000, immutable';
  return /\/img\//.test(path) ? 'public, max-age=86400' : 'no-cache';
}

const folder = (path: string) => express.static(path, {
  setHeaders: (response, file) => void response.setHeader('Cache-Control', cacheRule(file)),
});

/** Serves what `npm run build` has made as an operator should, with the gallery at /gallery/. */
export const builtPages = () => express.Router()
  .use(compression())
  .use(folder('dist'))
  .use('/gallery', folder('dist-gallery'));
