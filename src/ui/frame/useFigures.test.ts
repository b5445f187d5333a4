import { effectScope } from 'vue';
import { expect, it, vi } from 'vitest';
import { useFigures } from './useFigures';

it('only the latest refresh counts, and none after the component has gone', async () => {
  const asked: { resolve: (value: number) => void; reject: (error: Error) => void }[] = [];
  const onFailure = vi.fn();
  const scope = effectScope();
  const { figures, refresh } = scope.run(() => useFigures(() => ({
    one: () => new Promise<number>((resolve, reject) => asked.push({ resolve, reject })),
  }), onFailure))!;
  const settled = () => new Promise((resolve) => setTimeout(resolve));

  refresh();
  refresh();
  asked[1]!.resolve(2);
  asked[0]!.resolve(1);
  await settled();
  expect(figures.one).toBe(2);

  refresh();
  asked[2]!.reject(new Error('busy'));
  await settled();
  expect(onFailure).toHaveBeenCalledOnce();
  expect(figures.one).toBe(2);

  refresh();
  scope.stop();
  asked[3]!.reject(new Error('late'));
  await settled();
  expect(onFailure).toHaveBeenCalledOnce();
});
