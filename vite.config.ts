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

/** The widgets' icon font is as large as the rest of their styles, and has a few icons that are ever shown. */
const widgetIcons = {
  name: 'widget-icons',
  load: (id: string) => (/vant\/es\/icon\/index\.css/.test(id) ? readFileSync('src/ui/theme/widgetIcons.css', 'utf8') : undefined),
};

/** Puts the app's own loader before each `import()`, in place of the bundler's. */
const partLoader = {
  name: 'part-loader',
  enforce: 'pre' as const,
  load: (id: string) => (id === '\0vite/preload-helper.js'
    ? `export { loadPart as __vitePreload } from ${JSON.stringify(fileURLToPath(new URL('./src/core/parts/loadPart.ts', import.meta.url)))}`
    : undefined),
};

export default defineConfig({
  // Relative addresses: the build also runs from a hot update's folder.
  base: './',
  publicDir: 'www',
  plugins: [
    widgetIcons,
    partLoader,
    vue(),
    // `<van-…>` brings the widget and its styles; our own components are imported by hand.
    components({ dirs: [], resolvers: [VantResolver()], dts: false }),
  ],
  // Rewrites `inset`, `padding-inline` and the like for old phones. The minifier can't where the value holds a variable.
  css: { postcss: { plugins: [logicalProperties()] } },
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  // A widget shows up only once a component that uses it is compiled, and would then reload the running page.
  optimizeDeps: { include: ['vant/es', ...widgetStyles] },
  build: {
    // The oldest supported browsers. Only syntax is lowered; missing functions are added by src/core/start/polyfills.ts.
    target: ['chrome80', 'ios13.4'],
    manifest: true,
    // The notices of the libraries that ship.
    license: { fileName: 'licenses.md' },
    // The loader wants to know each part's own file too.
    modulePreload: { resolveDependencies: (file, others) => [...new Set([file, ...others])] },
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      // The MP3 recorder and the PDF preview hold BigInt literals. They load on demand, and show a message if they can't run.
      checks: { toleratedTransform: false },
      output: {
        chunkFileNames: 'js/[name]-[hash].js',
        // Many tiny files take longer than a few larger ones: what a dozen parts share comes at once.
        codeSplitting: {
          groups: [
            // Home opens at every start: the screen and what it alone needs come together.
            { name: 'home', test: /\/src\/apps\/\w+\/home\/HomeScreen/ },
            // What the app starts with stays as small as it is; the starter needs nothing else.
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
    isolate: false,
    include: ['src/**/*.test.ts', 'sample-platform/**/*.test.ts', 'scripts/**/*.test.ts'],
    setupFiles: ['tests/setup.ts'],
    // The files share one browser's storage, which answers in the background: its time goes on.
    fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'] },
    restoreMocks: true,
    unstubGlobals: true,
    // Screens that are loaded on demand are compiled first, which takes long on a busy machine.
    testTimeout: 20_000,
    // Its widgets bring style sheets, which only the build can read.
    server: { deps: { inline: [/vant/] } },
  },
});
