import { within } from '@/core/wait';


/** A post whose answer never comes does not hold up the next one for longer. */
const longestTurn = 45_000;

/** By record: the visit that answers it now, and what is on its way to the platform. */
const visits = new Map<string, symbol>();
const onTheWay = new Map<string, Promise<unknown>>();

/**
 * Answering the same record again, while the last visit's answers may still be on their
 * way: posts go one after the other, and only the latest visit has anything to say.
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
