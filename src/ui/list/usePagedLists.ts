import { effectScope, onScopeDispose, shallowRef, watch } from 'vue';
import { onLongAbsence } from '@/core/navigation';
import { usePagedList, type PagedList } from './usePagedList';

/**
 * A paged list for each selection, such as a class with a subject. One that was shown
 * before comes back with all it had loaded. Give `PagedList` the selection as its key,
 * so that each list begins at its top.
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

  // The one in sight loads anew by itself; the others would show what was there long ago.
  onLongAbsence(() => {
    for (const [key, other] of lists) if (other !== list.value) lists.delete(key);
  });

  function begin(chosen: Selection) {
    const own = scope.run(() => usePagedList((start, count) => load(chosen, start, count), length, idOf))!;
    const { remove } = own;
    own.remove = (row) => {
      remove(row);
      // The row may be in the others, too: they load anew.
      for (const [key, other] of lists) if (other !== own) lists.delete(key);
    };
    return own;
  }

  watch(selection, (chosen) => {
    if (chosen === undefined) return;
    const key = JSON.stringify(chosen);
    if (!lists.has(key)) lists.set(key, begin(chosen));
    list.value = lists.get(key);
  }, { immediate: true, deep: true });

  return list;
}
