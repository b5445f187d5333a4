import { effectScope } from 'vue';
import { expect, it } from 'vitest';
import { useLoadedValues } from './useLoadedValues';

const settled = () => new Promise((resolve) => setTimeout(resolve));

it('applies only the latest refresh, and ignores replies after unmount', async () => {
  const asked: { resolve: (value: number) => void; reject: (error: Error) => void }[] = [];
  const scope = effectScope();
  const { values, refresh } = scope.run(() =>
    useLoadedValues(() => ({
      one: () => new Promise<number>((resolve, reject) => asked.push({ resolve, reject })),
    })),
  )!;

  const first = refresh();
  const second = refresh();
  asked[1]!.resolve(2);
  asked[0]!.reject(new Error('late'));
  expect(await Promise.all([first, second])).toEqual([[], []]);
  expect(values.one).toBe(2);

  const third = refresh();
  asked[2]!.reject(new Error('busy'));
  expect(await third).toEqual([new Error('busy')]);
  expect(values.one).toBe(2);

  const last = refresh();
  scope.stop();
  asked[3]!.reject(new Error('late'));
  expect(await last).toEqual([]);
});

it('starts with the cached values from the last time', async () => {
  let value = 3;
  const open = () => effectScope().run(() => useLoadedValues(() => ({ homework: async () => value }), 'child 1'))!;
  await open().refresh();
  value = 4;
  const again = open();
  await settled();
  expect(again.values.homework).toBe(3);
  await again.refresh();
  expect(again.values.homework).toBe(4);
});
