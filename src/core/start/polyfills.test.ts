import { runInNewContext } from 'node:vm';
import ts from 'typescript';
import { expect, it } from 'vitest';
import source from './polyfills?raw';

it.each([
  '[-4, -1, 0, 1.7, 3, NaN].map((index) => [[1, 2, 3].at(index), "abc".at(index)])',
  '["a.b.c".replaceAll(".", "$&$&"), "a(b]".replaceAll("(b]", ""), "a1b2".replaceAll(/\\d/g, (digit) => digit * 2)]',
  '["own", "toString"].map((key) => Object.hasOwn({ own: undefined }, key))',
  'Object.keys(Array.prototype)',
])('gives the same result as the built-in functions: %s', (expression) => {
  const oldBrowser =
    'delete Array.prototype.at; delete String.prototype.at; delete String.prototype.replaceAll; delete Object.hasOwn;';
  const polyfills = ts.transpile(source, { module: ts.ModuleKind.CommonJS });
  expect(runInNewContext(`${oldBrowser}${polyfills};${expression}`, { exports: {} })).toEqual(
    runInNewContext(expression),
  );
});
