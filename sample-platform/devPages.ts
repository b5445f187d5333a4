import { readFile } from 'node:fs/promises';
import type { Server } from 'node:http';
import express from 'express';
import { createServer as createVite } from 'vite';
import { apps, appStarter, startPageOf } from '../scripts/apps';

/** Serves the app from its sources, and the gallery of its components at /gallery. */
export async function devPages(server: Server) {
  const vite = await createVite({
    server: { middlewareMode: true, hmr: { server } },
    appType: 'custom',
    // Scan all entries for dependencies up front, because Vite reloads the page when it discovers one later.
    optimizeDeps: { entries: ['src/apps/*/main.ts', 'src/core/start/appStarter.ts', 'src/gallery/main.ts'] },
  });
  const pages = express.Router();
  pages.get('/gallery', (_request, response) => response.redirect('/src/gallery/'));
  pages.get('/src/gallery/', async (_request, response) => {
    response
      .type('html')
      .send(await vite.transformIndexHtml('/src/gallery/', await readFile('src/gallery/index.html', 'utf8')));
  });
  for (const app of apps) {
    const { folder, entry } = app;
    const script = (path: string, text: string) =>
      pages.get(`/${folder}${path}`, (_request, response) => void response.type('js').send(text));
    pages.get([`/${folder}`, `/${folder}index.html`], (_request, response) => void response.send(startPageOf(app)));
    if (app.conf) script('js/conf.js', app.conf);
    script('js/appStarter.js', `import '/${appStarter}';`);
    // `styles` is empty because in development Vite injects the styles with the modules.
    script(
      'js/app.js',
      `import '/@vite/client';\nexport const styles = [];\nexport const run = () => import('/${entry}');`,
    );
  }
  pages.use(vite.middlewares);
  pages.use(express.static('www'));
  server.on('close', () => void vite.close());
  return pages;
}
