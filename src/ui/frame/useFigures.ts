import { onScopeDispose, reactive } from 'vue';
import { showFailure } from '@/core/requests';

type Loads = Record<string, () => Promise<unknown>>;

/**
 * Values that are each loaded by themselves and refreshed together: `loadsFor` gets
 * what `refresh` is given. What a value held stays until its new answer is there.
 * Answers to an earlier refresh, or after the component has gone, are dropped,
 * failures too.
 */
export function useFigures<T extends Loads, Given extends unknown[]>(
  loadsFor: (...given: Given) => T,
  onFailure: (error: unknown) => void = showFailure,
) {
  const figures = reactive<Record<string, unknown>>({}) as { readonly [Name in keyof T]?: Awaited<ReturnType<T[Name]>> };
  let rounds = 0;

  function refresh(...given: Given) {
    const own = ++rounds;
    for (const [name, load] of Object.entries(loadsFor(...given))) {
      load().then((value) => {
        if (own === rounds) Object.assign(figures, { [name]: value });
      }).catch((error) => {
        if (own === rounds) onFailure(error);
      });
    }
  }

  onScopeDispose(() => rounds++);
  return { figures, refresh };
}
