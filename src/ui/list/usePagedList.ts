import { reactive, shallowRef } from 'vue';
import { failureText } from '@/core/requests';
import { restart as restartPage, usePage, type Page } from '../frame/usePage';

export interface PagedList<Row = unknown> {
  rows: Row[];
  /** The state of the whole list, for `BasisContent`. */
  page: Page;
  isLoadingMore: boolean;
  /** True if the next page failed to load; it is retried only when the user taps. */
  hasFailed: boolean;
  /** The error message to show to the user. */
  failure: string;
  hasEnded: boolean;
  loadMore: () => Promise<void>;
  /** Reloads from the first page; the current rows stay visible until the reply arrives. */
  reload: () => Promise<void>;
  /** Silently reloads only the page that contains `row`. Requires `idOf`. */
  refresh: (row: Row) => Promise<void>;
  /** Reloads after the selection has changed: clears the rows at once and ignores pending replies. */
  restart: () => Promise<void>;
  /** Removes a row that was also deleted on the server, so that the next page's offset stays correct. */
  remove: (row: Row) => void;
  idOf?: (row: Row) => string | number;
}

/**
 * A list that loads one page at a time. `load` returns at most `length` rows from `start` on; a shorter page is the last
 * one. With `idOf`, duplicates are dropped, which occur if rows were inserted on the server meanwhile.
 */
export function usePagedList<Row>(
  load: (start: number, length: number) => Promise<Row[] | undefined | null>,
  length = 20,
  idOf?: (row: Row) => string | number,
): PagedList<Row> {
  const rows = shallowRef<Row[]>([]);
  /** Incremented whenever rows are added or removed, which invalidates a page in flight. Editing a row doesn't count. */
  let version = 0;

  const page = usePage(async (isCurrent) => {
    const first = (await load(0, length)) ?? [];
    if (isCurrent()) take([], first);
    return first.length > 0;
  });

  const list = reactive({
    rows,
    page,
    isLoadingMore: false,
    hasFailed: false,
    failure: '',
    hasEnded: false,
    loadMore,
    reload: page.reload,
    refresh,
    restart,
    remove,
    idOf,
  }) as PagedList<Row>;

  function take(before: Row[], next: Row[]) {
    version++;
    const loadedIDs = new Set(idOf && before.map(idOf));
    const fresh = idOf ? next.filter((row) => !loadedIDs.has(idOf(row))) : next;
    rows.value = [...before, ...fresh];
    Object.assign(list, { isLoadingMore: false, hasFailed: false, hasEnded: next.length < length || !fresh.length });
  }

  async function loadMore() {
    if (list.isLoadingMore || list.hasEnded) return;
    const startVersion = version;
    const isLate = () => startVersion !== version;
    Object.assign(list, { isLoadingMore: true, hasFailed: false });
    try {
      const next = (await load(rows.value.length, length)) ?? [];
      if (!isLate()) take(rows.value, next);
    } catch (error) {
      if (isLate()) return;
      Object.assign(list, { isLoadingMore: false, hasFailed: true });
      list.failure = failureText(error);
    }
  }

  async function refresh(row: Row) {
    const rowIndex = rows.value.findIndex((one) => idOf!(one) === idOf!(row));
    if (rowIndex < 0) return;
    const start = rowIndex - rowIndex % length;
    const startVersion = version;
    const next = await load(start, length).catch(() => undefined);
    if (!next || startVersion !== version) return;
    const before = rows.value.slice(0, start);
    const loadedIDs = new Set([...before, ...next].map(idOf!));
    const isBefore = new Set(before.map(idOf!));
    // Several rows may have been removed, so continue the old rows after the last
    // refreshed one. If that row isn't among them, drop the rest.
    const end = next.length < length ? -1 : rows.value.findIndex((one) => idOf!(one) === idOf!(next.at(-1)!));
    rows.value = [
      ...before,
      ...next.filter((one) => !isBefore.has(idOf!(one))),
      ...(end < 0 ? [] : rows.value.slice(end + 1).filter((one) => !loadedIDs.has(idOf!(one)))),
    ];
    // Invalidate a page in flight: its offset could now skip or repeat a row.
    version++;
    list.isLoadingMore = false;
    if (end < 0) list.hasEnded = next.length < length;
    if (!rows.value.length) void restart();
  }

  function restart() {
    version++;
    rows.value = [];
    Object.assign(list, { isLoadingMore: false, hasFailed: false, hasEnded: false });
    return restartPage(page);
  }

  function remove(row: Row) {
    // Compare by id if possible, because a reload may have replaced the row's object.
    rows.value = rows.value.filter((one) => (idOf ? idOf(one) !== idOf(row) : one !== row));
    // Invalidate a page in flight: its offset would now skip one row.
    version++;
    list.isLoadingMore = false;
    if (!rows.value.length) void restart();
  }

  return list;
}
