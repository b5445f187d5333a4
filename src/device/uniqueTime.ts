let last = 0;

/** The clock in milliseconds, never the same twice: for the names of files. */
export function uniqueTime() {
  last = Math.max(Date.now(), last + 1);
  return last;
}
