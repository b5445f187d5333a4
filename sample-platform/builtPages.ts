import express from 'express';

/** Serves what `npm run build` has made, with the gallery at /gallery/. */
export const builtPages = () => express.Router()
  .use(express.static('dist'))
  .use('/gallery', express.static('dist-gallery'));
