import { onScopeDispose, reactive } from 'vue';
import { deviceStore } from '@/core/storage';

type Loads = Record<string, () => Promise<unknown>>;
type Figures<T extends Loads> = { [Name in keyof T]?: Awaited<ReturnType<T[Name]>> };

const lastFigures = deviceStore<Record<string, unknown>>('figures', { isCache: true });

/**
 * Values that are each loaded by themselves and refreshed together: `loadsFor` gets
 * what `refresh` is given. What a value held stays until its new answer is there; with
 * a name in `keptAs`, also from the last time that the app was open. Answers to an
 * earlier refresh, or after the component has gone, are dropped.
 */
export function useFigures<T extends Loads, Given extends unknown[]>(loadsFor: (...given: Given) => T, keptAs?: string) {
  const figures = reactive<Record<string, unknown>>({});
  let rounds = 0;

  if (keptAs) void lastFigures.get(keptAs).then((last) => Object.assign(figures, { ...last, ...figures }));

  /** Resolves when all answers are there, with the reasons of those that failed. */
  async function refresh(...given: Given): Promise<unknown[]> {
    const own = ++rounds;
    const failures: unknown[] = [];
    await Promise.all(Object.entries(loadsFor(...given)).map(async ([name, load]) => {
      try {
        const value = await load();
        if (own === rounds) figures[name] = value;
      } catch (error) {
        failures.push(error);
      }
    }));
    if (own !== rounds) return [];
    if (keptAs) void lastFigures.set(keptAs, { ...figures });
    return failures;
  }

  onScopeDispose(() => rounds++);
  return { figures: figures as Readonly<Figures<T>>, refresh };
}
