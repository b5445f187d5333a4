export interface PracticeEntry {
  eid: string | number;
  /** The answered question; absent until it is answered. */
  aqid?: string | number;
  /** 1: the student still has to score the answer. */
  needSelf?: number;
}

/** Where a practice run goes on: the first entry to answer or to score; null when all is done. */
export function findFirstEid(entries: PracticeEntry[]): number | null {
  const index = entries.findIndex(({ aqid, needSelf }) => needSelf === 1 || !aqid);
  return index < 0 ? null : index;
}
