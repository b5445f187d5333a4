import { readFileSync } from 'node:fs';
import type { Plugin, Rolldown } from 'vite';
import { appStarter, startPage, type BuiltApp } from './apps.ts';

type OutputChunk = Rolldown.OutputChunk;
type OutputAsset = Rolldown.OutputAsset;

/**
 * Gives the start files fixed names: the start page finds `js/appStarter.js`, and
 * that finds `js/app.js` and `css/app.css`, in whatever folder a build lies. All
 * else carries a hash and may be cached for ever.
 */
export function startFiles({ entry }: BuiltApp): Plugin {
  return {
    name: 'start-files',

    config: () => ({
      build: {
        rolldownOptions: {
          input: { app: entry, appStarter },
          output: { entryFileNames: ({ name }) => (name === 'appStarter' ? 'js/appStarter.js' : 'js/[name]-[hash].js') },
        },
      },
    }),

    /** Other files import the app's entry by its hashed name, so the fixed one only points there. */
    generateBundle(_options, bundle) {
      const app = Object.values(bundle).find((file) => file.type === 'chunk' && file.isEntry && file.name === 'app') as OutputChunk;
      const files = [...app.imports, app.fileName];
      const imports = files.map((file) => `import './${file.replace('js/', '')}';`);
      const styles = files
        .flatMap((file) => [...((bundle[file] as OutputChunk).viteMetadata?.importedCss ?? [])])
        .map((file) => String((bundle[file] as OutputAsset).source));
      this.emitFile({ type: 'asset', fileName: 'index.html', source: readFileSync(startPage) });
      this.emitFile({ type: 'asset', fileName: 'js/app.js', source: `${imports.join('\n')}\n` });
      this.emitFile({ type: 'asset', fileName: 'css/app.css', source: styles.join('\n') });
    },
  };
}
