import { onScreenReturn } from '@/core/navigation';
import type { PagedList } from './usePagedList';

/**
 * For a list whose rows lead to screens that may change them: call the result with the row
 * that is opened. On return the list is where it was, with that row as it is now.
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
