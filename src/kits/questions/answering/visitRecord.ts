import { within } from '@/core/wait';


/** The longest time, in milliseconds, that a request without a reply blocks the next one. */
const longestTurn = 45_000;

/** By record key: the latest visit, and (`onTheWay`) the queue of pending requests. */
const visits = new Map<string, symbol>();
const onTheWay = new Map<string, Promise<unknown>>();

/**
 * Coordinates visits to the same answer record, since a sheet may be reopened while the previous visit is still sending.
 * `inTurn` sends requests one after another; `isLatest` returns false once a later visit has begun.
 */
export function visitRecord(record: string) {
  const visit = Symbol(record);
  visits.set(record, visit);

  function inTurn<T>(send: () => Promise<T>): Promise<T> {
    const before = onTheWay.get(record) ?? Promise.resolve();
    const sent = before.then(send);
    onTheWay.set(record, before.then(() => within(longestTurn, sent)).catch(() => {}));
    return sent;
  }

  return { isLatest: () => visits.get(record) === visit, inTurn };
}
