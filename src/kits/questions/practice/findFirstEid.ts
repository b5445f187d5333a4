import type { RunEntry } from './run';

/**
 * Returns the index at which to resume a practice run: the first exercise that still
 * needs an answer or a self-score. Returns null if all are done.
 */
export function findFirstEid(entries: Pick<RunEntry, 'aqid' | 'needSelf'>[]): number | null {
  const index = entries.findIndex(({ aqid, needSelf }) => needSelf || !aqid);
  return index < 0 ? null : index;
}
