import { reactive, shallowRef } from 'vue';
import { failureText } from '@/core/requests';
import { restart as restartPage, usePage, type Page } from '../frame/usePage';

export interface PagedList<Row = unknown> {
  rows: Row[];
  /** The state of the whole list, for `BasisContent`. */
  page: Page;
  isLoadingMore: boolean;
  /** The next page could not be loaded; it is asked for again only when the user says so. */
  hasFailed: boolean;
  /** Why, for the user. */
  failure: string;
  hasEnded: boolean;
  loadMore: () => Promise<void>;
  /** Loads from the start and keeps the rows in sight until the answer is there. */
  reload: () => Promise<void>;
  /** Loads anew only the page in which a row stands, behind what is in sight. The list needs `idOf`. */
  refresh: (row: Row) => Promise<void>;
  /** Another selection: the rows go at once, and what is still on its way for them is dropped. */
  restart: () => Promise<void>;
  /** Takes out a row that is gone from the platform's list too: what follows has moved up by one. */
  remove: (row: Row) => void;
  idOf?: (row: Row) => string | number;
}

/**
 * A list that loads a page at a time: `load` answers the rows from `start` on, at
 * most `length` of them. A shorter page is the last one. With `idOf`, a row that comes
 * again, because others have come before it meanwhile, is shown once.
 */
export function usePagedList<Row>(
  load: (start: number, length: number) => Promise<Row[] | undefined | null>,
  length = 20,
  idOf?: (row: Row) => string | number,
): PagedList<Row> {
  const rows = shallowRef<Row[]>([]);
  /** Changes whenever a page on its way no longer follows the rows. A row that only looks different changes nothing. */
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
    // Several rows may have gone, one after the other: what is left goes on behind the last one that came.
    const end = next.length < length ? -1 : rows.value.findIndex((one) => idOf!(one) === idOf!(next.at(-1)!));
    rows.value = [
      ...before,
      ...next.filter((one) => !isBefore.has(idOf!(one))),
      ...(end < 0 ? [] : rows.value.slice(end + 1).filter((one) => !loadedIDs.has(idOf!(one)))),
    ];
    // A page on its way would leave out a row or bring one twice.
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
    // A reload may have brought the row anew.
    rows.value = rows.value.filter((one) => (idOf ? idOf(one) !== idOf(row) : one !== row));
    // A page on its way would leave out one row.
    version++;
    list.isLoadingMore = false;
    if (!rows.value.length) void restart();
  }

  return list;
}
