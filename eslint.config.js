import { readdirSync } from 'node:fs';
// Import this before typescript-eslint. In the other order, Node 20.19.0 to 20.19.4
// and 22.12 to 22.14 crash with ERR_REQUIRE_CYCLE_MODULE.
import { importX } from 'eslint-plugin-import-x';
import ts from 'typescript-eslint';
import vue from 'eslint-plugin-vue';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';

/** The layers, lowest first. A layer may not import from those after it. */
const layers = ['core', 'device', 'ui', 'kits', 'features', 'apps'];

const layerRules = layers.slice(0, -1).map((layer, index) => ({
  files: [`src/${layer}/**/*.{ts,vue}`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: layers.slice(index + 1).map((later) => ({
          group: [`@/${later}/**`, `**/../${later}/**`],
          message: `${layer} must not import from ${later}: see docs/architecture.md`,
        })),
      },
    ],
  },
}));

const apps = readdirSync('src/apps', { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name);

const appRules = apps.map((app) => ({
  files: [`src/apps/${app}/**/*.{ts,vue}`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: apps
          .filter((other) => other !== app)
          .map((other) => ({
            group: [`@/apps/${other}/**`, `**/../${other}/**`],
            message: 'Apps never import each other: move what they share to a layer below.',
          })),
      },
    ],
  },
}));

export default ts.config(
  { ignores: ['dist*', 'node_modules', 'test-results', 'playwright-report'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/essential'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    rules: {
      'no-restricted-globals': [
        'error',
        {
          name: 'localStorage',
          message: "Import localStorage from @/core/storage: it keeps the apps' keys apart.",
        },
      ],
    },
  },
  {
    // Forbid browser APIs and regex look-behind that old phones lack. The type check
    // doesn't catch these, because it assumes the newest DOM.
    files: ['src/**/*.{ts,vue}', 'www/**/*.js'],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'Identifier[name=/^(structuredClone|throwIfAborted|replaceChildren|requestSubmit|randomUUID)$/], Literal[regex.pattern=/\\(\\?<[=!]/]',
          message: 'Chromium 80 or iOS 13.4 lacks this.',
        },
      ],
    },
  },
  {
    // Allow `any` here, because this code handles raw, untyped requests and replies.
    files: ['sample-platform/**', 'tests/**', '**/*.test.ts'],
    rules: { '@typescript-eslint/no-explicit-any': 'off' },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    plugins: { 'import-x': importX },
    settings: {
      'import-x/resolver-next': [createTypeScriptImportResolver()],
      'import-x/parsers': { '@typescript-eslint/parser': ['.ts'] },
      'import-x/extensions': ['.ts'],
    },
    // Cycles through `import()` are allowed, because lazily loaded screens may link to each other.
    rules: { 'import-x/no-cycle': ['error', { ignoreExternal: true, allowUnsafeDynamicCyclicDependency: true }] },
  },
  ...layerRules,
  ...appRules,
);
