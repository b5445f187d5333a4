import { readFile } from 'node:fs/promises';
import type { Server } from 'node:http';
import express from 'express';
import { createServer as createVite } from 'vite';
import { apps, appStarter, startPage } from '../scripts/apps';

/** Serves the app from its sources, and the gallery of its components at /gallery. */
export async function devPages(server: Server) {
  const vite = await createVite({
    server: { middlewareMode: true, hmr: { server } },
    appType: 'custom',
    // Libraries that are found only when a component loads them would reload the running page.
    optimizeDeps: { entries: ['src/apps/*/main.ts', 'src/core/start/appStarter.ts', 'src/gallery/main.ts'] },
  });
  const pages = express.Router();
  pages.get('/gallery', async (_request, response) => {
    response.type('html').send(await vite.transformIndexHtml('/src/gallery/', await readFile('src/gallery/index.html', 'utf8')));
  });
  const runs = (source: string): express.RequestHandler => (_request, response) => {
    response.type('js').send(`import '/@vite/client';\nimport '/${source}';`);
  };
  for (const { entry, folder } of apps) {
    pages.get([`/${folder}`, `/${folder}index.html`], (_request, response) => response.sendFile(startPage, { root: '.' }));
    pages.get(`/${folder}js/appStarter.js`, runs(appStarter));
    pages.get(`/${folder}js/app.js`, runs(entry));
    // Vite brings the styles with the modules.
    pages.get(`/${folder}css/app.css`, (_request, response) => void response.type('css').end());
  }
  pages.use(vite.middlewares);
  pages.use(express.static('www'));
  server.on('close', () => void vite.close());
  return pages;
}
