import { effectScope, onScopeDispose, shallowRef, watch } from 'vue';
import { onLongAbsence } from '@/core/navigation';
import { usePagedList, type PagedList } from './usePagedList';

/**
 * Keeps one paged list for each selection (filter value), such as a class and subject.
 * Returning to a selection shows the rows already loaded for it.
 * Use the selection as the `key` of the `PagedList` component, so that each list starts scrolled to the top.
 */
export function usePagedLists<Selection, Row>(
  selection: () => Selection | undefined,
  load: (selection: Selection, start: number, length: number) => Promise<Row[] | undefined | null>,
  length?: number,
  idOf?: (row: Row) => string | number,
) {
  const scope = effectScope(true);
  onScopeDispose(() => scope.stop());
  const lists = new Map<string, PagedList<Row>>();
  const list = shallowRef<PagedList<Row>>();

  // After a long absence, drop the cached lists, which are stale. The visible one reloads by itself.
  onLongAbsence(() => {
    for (const [key, other] of lists) if (other !== list.value) lists.delete(key);
  });

  function begin(chosen: Selection) {
    const own = scope.run(() => usePagedList((start, count) => load(chosen, start, count), length, idOf))!;
    const { remove, refresh, reload } = own;
    /** Drops the other cached lists, because they may contain the changed or new rows too. */
    const dropOthers = () => {
      for (const [key, other] of lists) if (other !== own) lists.delete(key);
    };
    own.remove = (row) => {
      remove(row);
      dropOthers();
    };
    own.refresh = (row) => {
      dropOthers();
      return refresh(row);
    };
    own.reload = () => {
      dropOthers();
      return reload();
    };
    return own;
  }

  watch(
    selection,
    (chosen) => {
      if (chosen === undefined) return;
      const key = JSON.stringify(chosen);
      if (!lists.has(key)) lists.set(key, begin(chosen));
      list.value = lists.get(key);
    },
    { immediate: true, deep: true },
  );

  return list;
}
