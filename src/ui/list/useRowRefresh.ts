import { onScreenReturn, useScreenNavigation } from '@/core/navigation';
import { appTips } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import type { PagedList } from './usePagedList';

/**
 * Refreshes a single row when the user returns from its detail screen, keeping the scroll
 * position. Call the returned function with the row being opened.
 * With `reloads`, returning from any other screen reloads the list. Use it if a tapped
 * notification can open a detail screen whose row the list lacks.
 */
export function useRowRefresh<Row>(list: () => PagedList<Row> | undefined, { reloads = false } = {}) {
  let opened: Row | undefined;
  onScreenReturn(() => {
    if (opened !== undefined) void list()?.refresh(opened);
    else if (reloads) void list()?.reload();
    opened = undefined;
  });
  return (row: Row) => {
    opened = row;
  };
}

/**
 * Returns a function that refreshes a row behind the loading indicator, for an action that depends on the row's present state.
 * It resolves with the present row, or with undefined if the row is gone, the refresh failed, or the user has left the screen.
 */
export function usePresentRow<Row>() {
  const { isHere } = useScreenNavigation();
  return async (list: PagedList<Row>, row: Row) => {
    const present = await usePrompt().loading.toOpen(list.refresh(row));
    if (present === row) usePrompt().showTip(appTips().noNetwork);
    return present !== row && isHere() ? present : undefined;
  };
}

/**
 * Like `useRowRefresh`, for lists of tests, which open the answer sheet until they are handed in. Handing in again would replace the
 * result. So if a row hasn't been refreshed since the user returned from it, the returned function refreshes it first.
 * It resolves with the row to open, or with undefined if there is none.
 */
export function useOpenedTest<Row extends object>(list: () => PagedList<Row> | undefined) {
  const remember = useRowRefresh(list);
  const presentRow = usePresentRow<Row>();
  let opened: Row | undefined;
  /** Rows that the user has returned from. Refreshing replaces them, so a listed row that is among them is stale. */
  const left = new WeakSet<Row>();
  onScreenReturn(() => {
    if (opened) left.add(opened);
  });

  return async (row: Row) => {
    opened = left.has(row) ? await presentRow(list()!, row) : row;
    if (opened) remember(opened);
    return opened;
  };
}
