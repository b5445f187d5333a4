import type { Plugin, Rolldown } from 'vite';

type OutputChunk = Rolldown.OutputChunk;
type OutputAsset = Rolldown.OutputAsset;

/**
 * Gives the start files fixed names: the start page finds `js/appStarter.js`, and
 * that finds `js/app.js` and `css/app.css`, in whatever folder a build lies. All
 * else carries a hash and may be cached for ever.
 */
export function startFiles(entries: { app: string; appStarter: string }): Plugin {
  const names = Object.entries(entries);
  return {
    name: 'start-files',

    config: () => ({ build: { rolldownOptions: { input: entries } } }),

    generateBundle(_options, bundle) {
      for (const [name] of names) {
        const chunk = Object.values(bundle).find((file) => file.type === 'chunk' && file.isEntry && file.name === name);
        if (chunk?.type !== 'chunk') throw new Error(`The build has no entry "${name}"`);
        const imports = [...chunk.imports, chunk.fileName].map((file) => `import './${file.replace('js/', '')}';`);
        this.emitFile({ type: 'asset', fileName: `js/${name}.js`, source: `${imports.join('\n')}\n` });
        if (name !== 'app') continue;
        const styles = [...chunk.imports, chunk.fileName]
          .flatMap((file) => [...((bundle[file] as OutputChunk).viteMetadata?.importedCss ?? [])])
          .map((file) => String((bundle[file] as OutputAsset).source));
        this.emitFile({ type: 'asset', fileName: 'css/app.css', source: styles.join('\n') });
      }
    },

    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const path = request.url?.split('?')[0];
        const entry = names.find(([name]) => path === `/js/${name}.js`);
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
