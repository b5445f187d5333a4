import type { Plugin, Rolldown } from 'vite';
import { appStarter, serialOf, startPageOf, type App } from './apps.ts';

type Bundle = Rolldown.OutputBundle;

/** Collects a chunk's own file and all the scripts and styles that it statically depends on. */
function neededBy(bundle: Bundle, file: string, found = { scripts: new Set<string>(), styles: new Set<string>() }) {
  const chunk = bundle[file];
  if (found.scripts.has(file) || chunk?.type !== 'chunk') return found;
  found.scripts.add(file);
  chunk.imports.forEach((other) => neededBy(bundle, other, found));
  chunk.viteMetadata?.importedCss.forEach((style) => found.styles.add(style));
  return found;
}

/**
 * Vite plugin that emits the files an app starts from:
 * - `index.html`, which loads `js/appStarter.js`
 * - `js/app.js`, which the starter loads from the installed files, a hot update or a remote URL.
 * All other chunks have a hash in their name and can be cached for ever.
 */
export function startFiles(app: App): Plugin {
  return {
    name: 'start-files',

    config: () => ({
      build: {
        rolldownOptions: {
          input: { app: app.entry, appStarter },
          output: {
            entryFileNames: ({ name }) => (name === 'appStarter' ? 'js/appStarter.js' : 'js/[name]-[hash].js'),
          },
        },
      },
    }),

    generateBundle(_options, bundle) {
      const entry = Object.values(bundle).find((file) => file.type === 'chunk' && file.name === 'app')!.fileName;
      const { scripts, styles } = neededBy(bundle, entry);
      const home = Object.values(bundle).find(
        (file) =>
          file.type === 'chunk' &&
          file.moduleIds.some((id) => id.endsWith(`/src/apps/${app.name}/home/HomeScreen.vue`)),
      );
      const ahead = [entry, ...(home ? [home.fileName] : [])].map((file) => neededBy(bundle, file));
      const start = [
        `export const styles = ${JSON.stringify([...styles])};`,
        `export const run = () => import('./${entry.replace('js/', '')}');`,
        '// What the page loads while it stands ready.',
        `export const ahead = ${JSON.stringify([...new Set(ahead.flatMap((files) => [...files.scripts, ...files.styles]))])};`,
        '',
      ].join('\n');
      this.emitFile({ type: 'asset', fileName: 'js/app.js', source: start });

      const preloads = [
        `<link rel="modulepreload" href="js/app.js?${serialOf(app)}">`,
        ...[...scripts].map((file) => `<link rel="modulepreload" href="${file}">`),
        ...[...styles].map((file) => `<link rel="preload" as="style" crossorigin href="${file}">`),
      ];
      this.emitFile({ type: 'asset', fileName: 'index.html', source: startPageOf(app, preloads) });
      if (app.conf) this.emitFile({ type: 'asset', fileName: 'js/conf.js', source: app.conf });
    },
  };
}
