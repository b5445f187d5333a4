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
  /**
   * Silently reloads only the page that contains `row`. Requires `idOf`.
   * Resolves with the row as it is now listed: `row` itself if the reload failed, undefined if it is gone.
   */
  refresh: (row: Row) => Promise<Row | undefined>;
  /** Clears the rows at once and reloads, ignoring pending replies. Use it when the user has changed a filter. */
  restart: () => Promise<void>;
  /**
   * Removes a row from the list. The row must have been deleted on the server too,
   * because the next page's offset is the number of rows.
   */
  remove: (row: Row) => void;
  idOf?: (row: Row) => string | number;
}

/**
 * A list that loads one page at a time. `load` returns at most `length` rows from offset `start`; a shorter page is the last one.
 * With `idOf`, rows that are already in the list are dropped. Such duplicates
 * occur if rows were inserted on the server meanwhile.
 */
export function usePagedList<Row>(
  load: (start: number, length: number) => Promise<Row[] | undefined | null>,
  length = 20,
  idOf?: (row: Row) => string | number,
): PagedList<Row> {
  const rows = shallowRef<Row[]>([]);
  /** Incremented whenever rows are added or removed, so that the reply to a pending page request can be recognised as outdated. */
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
    const isRow = (one: Row) => idOf!(one) === idOf!(row);
    const rowIndex = rows.value.findIndex(isRow);
    if (rowIndex < 0) return undefined;
    const start = rowIndex - (rowIndex % length);
    const startVersion = version;
    const next = await load(start, length).catch(() => undefined);
    if (!next || startVersion !== version) return (next ?? rows.value).find(isRow);
    const before = rows.value.slice(0, start);
    const loadedIDs = new Set([...before, ...next].map(idOf!));
    const isBefore = new Set(before.map(idOf!));
    // Find the reloaded page's last row among the old rows, and keep the old rows after it.
    // If it isn't among them, or the reloaded page is the list's last, drop all old rows after this page.
    const end = next.length < length ? -1 : rows.value.findIndex((one) => idOf!(one) === idOf!(next.at(-1)!));
    rows.value = [
      ...before,
      ...next.filter((one) => !isBefore.has(idOf!(one))),
      ...(end < 0 ? [] : rows.value.slice(end + 1).filter((one) => !loadedIDs.has(idOf!(one)))),
    ];
    // Ignore any pending page request, because its offset could now skip or repeat a row.
    version++;
    list.isLoadingMore = false;
    if (end < 0) list.hasEnded = next.length < length;
    if (!rows.value.length) void restart();
    return rows.value.find(isRow);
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
    // Ignore any pending page request, because its offset would now skip one row.
    version++;
    list.isLoadingMore = false;
    if (!rows.value.length) void restart();
  }

  return list;
}
