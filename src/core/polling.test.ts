import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { usePolling } from './polling';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('waits for each reply, runs only one loop, and ignores replies after a stop', async () => {
  const answers: ((text: string) => void)[] = [];
  const take = vi.fn();
  const scope = effectScope();
  const polling = scope.run(() =>
    usePolling({
      every: 1000,
      take,
      ask: () => new Promise<string>((resolve) => answers.push(resolve)),
    }),
  )!;
  polling.start();
  polling.start();
  await vi.advanceTimersByTimeAsync(5000);
  expect(answers).toHaveLength(1);
  answers[0]!('a');
  await vi.advanceTimersByTimeAsync(1000);
  expect(take).toHaveBeenCalledExactlyOnceWith('a');
  polling.stop();
  polling.start();
  answers[1]!('of the run before');
  await vi.advanceTimersByTimeAsync(1000);
  scope.stop();
  polling.start();
  answers[2]!('too late');
  await vi.advanceTimersByTimeAsync(5000);
  expect(take).toHaveBeenCalledOnce();
  expect(answers).toHaveLength(3);
});
