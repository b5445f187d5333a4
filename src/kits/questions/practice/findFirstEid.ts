import type { RunEntry } from './run';

/** Where a run goes on: the first entry to answer or to score; null when all is done. */
export function findFirstEid(entries: Pick<RunEntry, 'aqid' | 'needSelf'>[]): number | null {
  const index = entries.findIndex(({ aqid, needSelf }) => needSelf || !aqid);
  return index < 0 ? null : index;
}
