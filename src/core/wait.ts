export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Resolves once the page has nothing better to do. */
export const whenIdle = () => new Promise<void>((resolve) => {
  // iPhones cannot tell.
  if (window.requestIdleCallback) window.requestIdleCallback(() => resolve());
  else setTimeout(resolve, 500);
});
