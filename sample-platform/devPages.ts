import type { Server } from 'node:http';
import express from 'express';
import { createServer as createVite } from 'vite';

const galleryPage = `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="utf-8">
    <title>Marevo gallery</title>
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <script defer src="/js/conf.js"></script>
    <script type="module" src="/src/gallery/main.ts"></script>
  </head>
  <body><div id="appContainer"></div></body>
</html>`;

/** Serves the app from its sources, and the gallery of its components at /gallery. */
export async function devPages(server: Server) {
  const vite = await createVite({
    server: { middlewareMode: true, hmr: { server } },
    appType: 'custom',
    // Servers that start side by side, as in tests, would spoil each other's cache.
    cacheDir: `node_modules/.vite/${process.env.TEST_PARALLEL_INDEX ?? 'start'}`,
    // Libraries that are found only when a component loads them would reload the running page.
    optimizeDeps: { entries: ['src/apps/*/main.ts', 'src/core/start/appStarter.ts', 'src/gallery/main.ts'] },
  });
  const pages = express.Router();
  pages.get('/gallery', async (request, response) => {
    response.type('html').send(await vite.transformIndexHtml(request.originalUrl, galleryPage));
  });
  pages.use(vite.middlewares);
  pages.use(express.static('www'));
  server.on('close', () => void vite.close());
  return pages;
}
