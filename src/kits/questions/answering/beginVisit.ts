import { watchSignOut } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { withTimeout } from '@/core/wait';

/** The longest time, in milliseconds, that a request without a reply blocks the next one. */
const longestTurn = 45_000;

/** Both maps are keyed by answer record. `visits` holds the latest visit, and `onTheWay` holds the end of the request queue. */
const visits = new Map<string, symbol>();
const onTheWay = new Map<string, Promise<unknown>>();
// After a sign-out, the requests in flight never settle, so don't let the next ones wait for them.
serviceManager.addService({ clearCache: () => onTheWay.clear() });

/**
 * Begins a visit to an answer record, i.e. one opening of its answer sheet; earlier visits then save no more.
 * The sheet may be reopened while the previous visit is still sending, so this returns:
 * - `inTurn`, which sends the requests of all visits one after another.
 * - `isLatest`, which returns false once a later visit has begun.
 */
export function beginVisit(record: string) {
  const visit = Symbol(record);
  visits.set(record, visit);
  const stillSignedIn = watchSignOut();

  async function inTurn<T>(send: () => Promise<T>): Promise<T> {
    // A sheet that was left behind by a sign-out goes on saving. Don't let it block the queue or send as the next user.
    await stillSignedIn();
    const before = onTheWay.get(record) ?? Promise.resolve();
    const sent = before.then(stillSignedIn).then(send);
    onTheWay.set(
      record,
      before.then(() => withTimeout(longestTurn, sent)).catch(() => {}),
    );
    return sent;
  }

  return { isLatest: () => visits.get(record) === visit, inTurn };
}
