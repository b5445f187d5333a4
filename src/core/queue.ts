/** Creates a queue that runs tasks one after another. `settled` resolves when the queue is empty. */
export function createQueue() {
  let tail: Promise<unknown> = Promise.resolve();
  return {
    add<T>(work: () => Promise<T>): Promise<T> {
      const done = tail.then(work);
      tail = done.catch(() => {});
      return done;
    },
    async settled() {
      for (let seen; seen !== tail; ) await (seen = tail);
    },
  };
}
