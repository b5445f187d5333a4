import { serviceManager } from '@/core/storage';
import { withTimeout } from '@/core/wait';

/** The longest time, in milliseconds, that a request without a reply blocks the next one. */
const longestTurn = 45_000;

/** Both maps are keyed by answer record. `visits` holds the latest visit, and `onTheWay` holds the end of the request queue. */
const visits = new Map<string, symbol>();
const onTheWay = new Map<string, Promise<unknown>>();
serviceManager.addService({
  clearCache() {
    // A sign-out ends every visit. Otherwise answers whose files are still being uploaded would be saved as the next user's.
    visits.clear();
    // Don't let the next requests wait for one whose session has expired, because it never settles.
    onTheWay.clear();
  },
});

/**
 * Starts a visit to an answer record, i.e. one opening of its answer sheet. The sheet may be
 * reopened while the previous visit is still sending, so this returns:
 * - `inTurn`, which sends the requests of all visits one after another.
 * - `isLatest`, which returns false once a later visit has begun or the user has signed out.
 */
export function recordQueue(record: string) {
  const visit = Symbol(record);
  visits.set(record, visit);

  function inTurn<T>(send: () => Promise<T>): Promise<T> {
    const before = onTheWay.get(record) ?? Promise.resolve();
    const sent = before.then(send);
    onTheWay.set(
      record,
      before.then(() => withTimeout(longestTurn, sent)).catch(() => {}),
    );
    return sent;
  }

  return { isLatest: () => visits.get(record) === visit, inTurn };
}
