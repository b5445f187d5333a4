import type { Plugin, Rolldown } from 'vite';
import { appStarter, serialOf, startPageOf, type App } from './apps.ts';

type Bundle = Rolldown.OutputBundle;

/** A chunk and all that it cannot run without: scripts and styles. */
function neededBy(bundle: Bundle, file: string, found = { scripts: new Set<string>(), styles: new Set<string>() }) {
  const chunk = bundle[file];
  if (found.scripts.has(file) || chunk?.type !== 'chunk') return found;
  found.scripts.add(file);
  chunk.imports.forEach((other) => neededBy(bundle, other, found));
  chunk.viteMetadata?.importedCss.forEach((style) => found.styles.add(style));
  return found;
}

function chunkOf(bundle: Bundle, source: string) {
  const chunk = Object.values(bundle).find((file) => file.type === 'chunk' && file.facadeModuleId?.endsWith(source));
  if (!chunk) throw new Error(`The build holds no ${source}`);
  return chunk.fileName;
}

/**
 * Writes what an app starts from: its start page, which finds `js/appStarter.js`,
 * and `js/app.js`, which that finds in whatever folder a build lies. All else
 * carries a hash and may be cached for ever.
 */
export function startFiles(app: App): Plugin {
  return {
    name: 'start-files',

    config: () => ({
      build: {
        rolldownOptions: {
          input: { app: app.entry, appStarter },
          output: { entryFileNames: ({ name }) => (name === 'appStarter' ? 'js/appStarter.js' : 'js/[name]-[hash].js') },
        },
      },
    }),

    generateBundle(_options, bundle) {
      const entry = chunkOf(bundle, app.entry);
      const styles = [...neededBy(bundle, entry).styles];
      const start = `export const styles = ${JSON.stringify(styles)};\nexport const run = () => import('./${entry.replace('js/', '')}');\n`;
      this.emitFile({ type: 'asset', fileName: 'js/app.js', source: start });

      const first = neededBy(bundle, entry);
      app.firstScreens.forEach((screen) => neededBy(bundle, chunkOf(bundle, screen), first));
      const preloads = [
        `<link rel="modulepreload" href="js/app.js?${serialOf(app)}">`,
        ...[...first.scripts].map((file) => `<link rel="modulepreload" href="${file}">`),
        ...[...first.styles].map((file) => `<link rel="preload" as="style" crossorigin href="${file}">`),
      ];
      this.emitFile({ type: 'asset', fileName: 'index.html', source: startPageOf(app, preloads) });
      if (app.conf) this.emitFile({ type: 'asset', fileName: 'js/conf.js', source: app.conf });
    },
  };
}
