/**
 * Polyfills for functions that the app and its libraries use but that Chromium 80
 * and iOS 13.4 lack. Every app imports this file first.
 * `lib` in tsconfig.json lists the same functions, so that the type check rejects any other function that is too new.
 */

/** Adds a method unless the browser has its own. Like a built-in one, it does not show up in `for…in`. */
function add(target: object, name: string, value: unknown) {
  if (!(name in target)) Object.defineProperty(target, name, { value, writable: true, configurable: true });
}

function at(this: ArrayLike<unknown>, index: number) {
  const whole = Math.trunc(index) || 0;
  return this[whole < 0 ? this.length + whole : whole];
}

add(Array.prototype, 'at', at);
add(String.prototype, 'at', at);

add(String.prototype, 'replaceAll', function (this: string, search: string | RegExp, replacement: string) {
  return this.replace(
    search instanceof RegExp ? search : new RegExp(search.replace(/[$()*+.?[\\\]^{|}]/g, '\\$&'), 'g'),
    replacement,
  );
});

add(Object, 'hasOwn', (target: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(target, key));

// Add the `inert` property. Without it Vue writes the attribute `inert="false"`, and the selector `:not([inert])` never matches.
// `HTMLElement` is checked first because web workers don't have it.
if (globalThis.HTMLElement && !('inert' in HTMLElement.prototype)) {
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert');
    },
    set(this: HTMLElement, isInert: unknown) {
      this.toggleAttribute('inert', Boolean(isInert));
    },
  });
}

export {};
