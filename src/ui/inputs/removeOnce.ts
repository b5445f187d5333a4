/**
 * Wraps a function that removes an item from a list without asking. It ignores a second call within half a second,
 * because the next item moves up under the finger, and a double tap would remove that one too.
 */
export function removeOnce<Args extends unknown[]>(remove: (...args: Args) => void) {
  let removedAt = -Infinity;
  return (...args: Args) => {
    if (performance.now() - removedAt < 500) return;
    removedAt = performance.now();
    remove(...args);
  };
}
