/**
 * Waits for a number of turns of the event loop, so that the fake IndexedDB can finish. It works in turns, not
 * in time, and doesn't follow fake timers.
 */
export async function turns(count = 50) {
  for (let turn = 0; turn < count; turn++) await new Promise(setImmediate);
}
