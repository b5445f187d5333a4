import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { VantResolver } from '@vant/auto-import-resolver';
import vue from '@vitejs/plugin-vue';
import logicalProperties from 'postcss-logical';
import components from 'unplugin-vue-components/vite';
import { defineConfig } from 'vitest/config';

const widgetStyles = readdirSync('node_modules/vant/es')
  .filter((name) => existsSync(`node_modules/vant/es/${name}/style`))
  .map((name) => `vant/es/${name}/style/index`);

/** Replaces Vant's icon font, which is as large as all its other styles, with the few icons that the apps show. */
const widgetIcons = {
  name: 'widget-icons',
  load: (id: string) =>
    /vant\/es\/icon\/index\.css/.test(id) ? readFileSync('src/ui/theme/widgetIcons.css', 'utf8') : undefined,
};

/** Replaces Vite's preload helper, which runs before each `import()`, with the app's `loadChunk`. */
const chunkLoader = {
  name: 'chunk-loader',
  enforce: 'pre' as const,
  load: (id: string) =>
    id === '\0vite/preload-helper.js'
      ? `export { loadChunk as __vitePreload } from ${JSON.stringify(fileURLToPath(new URL('./src/core/chunks/loadChunk.ts', import.meta.url)))}`
      : undefined,
};

export default defineConfig({
  // Use relative URLs, because the build also runs from a hot update's folder.
  base: './',
  publicDir: 'www',
  plugins: [
    widgetIcons,
    chunkLoader,
    vue(),
    // Auto-import Vant's `<van-…>` components and their styles. Our own components are imported explicitly.
    components({ dirs: [], resolvers: [VantResolver()], dts: false }),
  ],
  // Rewrite `inset`, `padding-inline` and the like for old phones. The CSS minifier can't do that if the value contains a variable.
  css: { postcss: { plugins: [logicalProperties()] } },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  // Pre-bundle Vant. Otherwise Vite discovers each component only on first use, and reloads the running page.
  optimizeDeps: { include: ['vant/es', ...widgetStyles] },
  build: {
    // The oldest supported browsers. This converts only newer syntax; missing functions are added by src/core/start/polyfills.ts.
    target: ['chrome80', 'ios13.4'],
    manifest: true,
    // Collect the licence notices of the bundled libraries.
    license: { fileName: 'licenses.md' },
    // List each chunk's own file among its dependencies, so that `loadChunk` downloads it too before the import.
    modulePreload: { resolveDependencies: (file, others) => [...new Set([file, ...others])] },
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      // Don't warn about the BigInt literals in the MP3 recorder. It loads
      // on demand, and the app shows a message on phones that can't run it.
      checks: { toleratedTransform: false },
      output: {
        chunkFileNames: 'js/[name]-[hash].js',
        // Put code that 12 or more chunks share into one chunk, because many tiny files load more slowly than a few larger ones.
        codeSplitting: {
          groups: [
            // The home screen opens at every start, so bundle it with the code that only it needs.
            { name: 'home', test: /\/src\/apps\/\w+\/home\/HomeScreen/ },
            // Put the code needed at start-up into its own chunk, so that no other code is merged into
            // it. `appStarter` is excluded, because it must load on its own.
            { name: 'start', tags: ['$initial'], test: (id: string) => !id.includes('appStarter'), priority: 2 },
            { name: 'icons', test: /@lucide/, minShareCount: 2, priority: 1 },
            { name: 'common', test: /\/src\/(ui|core|kits|device)\/|\/vant\//, minShareCount: 12, priority: 1 },
          ],
        },
        assetFileNames: 'assets/[name]-[hash][extname]',
      },
    },
  },
  test: {
    environment: 'happy-dom',
    // West of Greenwich, a date text that is wrongly parsed as UTC falls on the day before. Colombia has no daylight saving time.
    env: { TZ: 'America/Bogota' },
    // From Node 25 on, Node's own `localStorage` hides happy-dom's, so turn it off. Node 20 has none and rejects the flag.
    execArgv: 'localStorage' in globalThis ? ['--no-experimental-webstorage'] : [],
    include: ['src/**/*.test.ts', 'sample-platform/**/*.test.ts', 'scripts/**/*.test.ts'],
    setupFiles: ['tests/setup.ts'],
    // Fake only these timers. Others, such as `setImmediate`, must stay real, because
    // the fake IndexedDB needs them.
    fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'] },
    restoreMocks: true,
    unstubGlobals: true,
    // Lazily loaded screens are compiled during the test, which is slow on a busy machine.
    testTimeout: 20_000,
    hookTimeout: 60_000,
    // Vant imports CSS files, which Node cannot load, so let Vite process it.
    server: { deps: { inline: [/vant/] } },
  },
});
