let last = 0;

/** Returns the current time in milliseconds, never the same value twice. Used for file names. */
export function uniqueTime() {
  last = Math.max(Date.now(), last + 1);
  return last;
}
