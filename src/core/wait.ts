export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Adds a timeout to `work`: rejects if it hasn't settled after `ms` milliseconds. `work` itself is not cancelled. */
export function withTimeout<T>(ms: number, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('It took too long')), ms);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Resolves once the browser is idle. */
export const whenIdle = () =>
  new Promise<void>((resolve) => {
    // Safari has no `requestIdleCallback`.
    if (window.requestIdleCallback) window.requestIdleCallback(() => resolve());
    else setTimeout(resolve, 500);
  });
