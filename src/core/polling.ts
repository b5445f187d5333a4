import { onScopeDispose } from 'vue';
import { wait } from './wait';

/**
 * Asks again and again, each time a while after the last answer. What comes after
 * `stop`, a new `start` or the end of the component is dropped.
 */
export function usePolling<Answer>({ every, ask, take, fail = () => {} }: {
  /** Milliseconds between an answer and the next question. */
  every: number;
  ask: () => Promise<Answer>;
  take: (answer: Answer) => void;
  fail?: (error: unknown) => void;
}) {
  let runs = 0;
  let isOver = false;
  const stop = () => void runs++;

  async function start() {
    // The answer that was to start it may come after the screen has gone.
    if (isOver) return;
    const own = ++runs;
    for (await wait(every); own === runs; await wait(every)) {
      const answered = await ask().then((answer) => () => take(answer), (error) => () => fail(error));
      if (own === runs) answered();
    }
  }

  onScopeDispose(() => {
    isOver = true;
    stop();
  });
  return { start: () => void start(), stop };
}
