import { onScopeDispose, reactive } from 'vue';
import { deviceStore } from '@/core/storage';

type Loads = Record<string, () => Promise<unknown>>;
type Figures<T extends Loads> = { [Name in keyof T]?: Awaited<ReturnType<T[Name]>> };

const lastFigures = deviceStore<Record<string, unknown>>('figures', { isCache: true });

/**
 * Loads several values (such as counts) in parallel, each with its own request. `loadsFor`
 * returns the loaders by name and receives the arguments of `refresh`.
 * A value keeps its old content until the new reply arrives. Replies to an earlier refresh, or after unmount, are ignored.
 * If `keptAs` is given, the values are cached on the device under that key for the next start.
 */
export function useFigures<T extends Loads, Given extends unknown[]>(loadsFor: (...given: Given) => T, keptAs?: string) {
  const figures = reactive<Record<string, unknown>>({});
  let rounds = 0;

  if (keptAs) void lastFigures.get(keptAs).then((last) => Object.assign(figures, { ...last, ...figures }));

  /** Resolves once all loads have settled, with the errors of those that failed. */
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
