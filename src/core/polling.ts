import { onScopeDispose } from 'vue';
import { wait } from './wait';

/**
 * Calls `ask` repeatedly, pausing before each request. Ignores replies that arrive
 * after `stop`, a new `start` or the component's unmount.
 */
export function usePolling<Answer>({
  every,
  ask,
  take,
  fail = () => {},
}: {
  /** Milliseconds between a reply and the next request. */
  every: number;
  ask: () => Promise<Answer>;
  take: (answer: Answer) => void;
  fail?: (error: unknown) => void;
}) {
  let runs = 0;
  let isOver = false;
  const stop = () => void runs++;

  async function start() {
    // `start` may be called by a request that finishes after the component was unmounted.
    if (isOver) return;
    const ticket = ++runs;
    for (await wait(every); ticket === runs; await wait(every)) {
      const answered = await ask().then(
        (answer) => () => take(answer),
        (error) => () => fail(error),
      );
      if (ticket === runs) answered();
    }
  }

  onScopeDispose(() => {
    isOver = true;
    stop();
  });
  return { start: () => void start(), stop };
}
