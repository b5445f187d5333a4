import type { Plugin, Rolldown } from 'vite';

type OutputChunk = Rolldown.OutputChunk;
type OutputAsset = Rolldown.OutputAsset;

/**
 * Gives the start files fixed names: the start page finds `js/appStarter.js`, and
 * that finds `js/app.js` and `css/app.css`, in whatever folder a build lies. All
 * else carries a hash and may be cached for ever.
 */
export function startFiles(entries: { app: string; appStarter: string }): Plugin {
  return {
    name: 'start-files',

    config: () => ({
      build: {
        rolldownOptions: {
          input: entries,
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
      this.emitFile({ type: 'asset', fileName: 'js/app.js', source: `${imports.join('\n')}\n` });
      this.emitFile({ type: 'asset', fileName: 'css/app.css', source: styles.join('\n') });
    },

    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const path = request.url?.split('?')[0];
        const entry = Object.entries(entries).find(([name]) => path === `/js/${name}.js`);
        if (entry) {
          response.setHeader('Content-Type', 'text/javascript');
          response.end(`import '/@vite/client';\nimport '/${entry[1]}';`);
        } else if (path === '/css/app.css') {
          // Vite brings the styles with the modules.
          response.setHeader('Content-Type', 'text/css');
          response.end();
        } else {
          next();
        }
      });
    },
  };
}
