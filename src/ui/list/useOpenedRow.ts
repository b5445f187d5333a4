import { onScreenReturn } from '@/core/navigation';
import type { PagedList } from './usePagedList';

/**
 * Refreshes a single row when the user returns from its detail screen, keeping the scroll
 * position. Call the returned function with the row being opened.
 */
export function useOpenedRow<Row>(list: () => PagedList<Row> | undefined) {
  let opened: Row | undefined;
  onScreenReturn(() => {
    if (opened !== undefined) void list()?.refresh(opened);
    opened = undefined;
  });
  return (row: Row) => {
    opened = row;
  };
}
