import { onScopeDispose, reactive } from 'vue';
import { deviceStore } from '@/core/storage';

type Loads = Record<string, () => Promise<unknown>>;
type Values<T extends Loads> = { [Name in keyof T]?: Awaited<ReturnType<T[Name]>> };

const lastValues = deviceStore<Record<string, unknown>>('figures', { isCache: true });

/**
 * Loads several values (such as counts) in parallel, each with its own request. `loadsFor`
 * returns the loaders by name and receives the arguments of `refresh`.
 * A value keeps its old content until the new reply arrives. Replies to an earlier refresh, or after unmount, are ignored.
 * If `keptAs` is given, the values are cached on the device under that key for the next start.
 */
export function useLoadedValues<T extends Loads, Given extends unknown[]>(
  loadsFor: (...given: Given) => T,
  keptAs?: string,
) {
  const values = reactive<Record<string, unknown>>({});
  let rounds = 0;

  if (keptAs) void lastValues.get(keptAs).then((last) => Object.assign(values, { ...last, ...values }));

  /** Resolves once all loads have settled, with the errors of those that failed. */
  async function refresh(...given: Given): Promise<unknown[]> {
    const ticket = ++rounds;
    const failures: unknown[] = [];
    await Promise.all(
      Object.entries(loadsFor(...given)).map(async ([name, load]) => {
        try {
          const value = await load();
          if (ticket === rounds) values[name] = value;
        } catch (error) {
          failures.push(error);
        }
      }),
    );
    if (ticket !== rounds) return [];
    if (keptAs) void lastValues.set(keptAs, { ...values });
    return failures;
  }

  onScopeDispose(() => rounds++);
  return { values: values as Readonly<Values<T>>, refresh };
}
