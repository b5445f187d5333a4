import { openDB, type DBSchema, type IDBPDatabase, type IDBPObjectStore } from 'idb';
import { isProxy, toRaw } from 'vue';
import { useAppProfile } from '../profile';
import { wait } from '../wait';
import { currentAccountID } from './lokiService';
import { serviceManager } from './serviceManager';

/** A value's database key: the store's name, the account's uid and the value's own key. */
type Place = [name: string, uid: string, key: string];

interface Schema extends DBSchema {
  values: { key: Place; value: unknown };
}

/** Timeout for opening the database: in some web views the first `open` never completes. */
const longestOpening = 5000;

/** In-memory fallback for values that could not be saved (storage full or unavailable). Lost on reload. */
const unsaved = new Map<string, { place: Place; value: unknown }>();

/** The running number of each value's latest write, by its place. With it, a retried deletion keeps what was written after it. */
const written = new Map<string, number>();
let writes = 0;

let database: Promise<IDBPDatabase<Schema>> | undefined;

async function open() {
  const opened = openDB<Schema>(`${useAppProfile().storagePrefix}deviceStore`, 1, {
    upgrade: (created) => void created.createObjectStore('values'),
    terminated: forget,
  });
  return Promise.race([
    opened,
    wait(longestOpening).then(() => {
      throw new Error('The database does not open');
    }),
  ]);
}

function forget() {
  database = undefined;
}

/**
 * Runs an action on the database. If the action fails, reopens the database and retries once, because a connection can be lost without a `close` event.
 * Later actions may have succeeded before the retry, so an action must not undo a later write or deletion.
 */
async function attempt<T>(
  action: (opened: IDBPDatabase<Schema>) => Promise<T>,
  mayRetry = true,
): Promise<{ result: T } | undefined> {
  const opening = (database ??= open());
  const opened = await opening.catch(forget);
  if (!opened) return undefined;
  try {
    return { result: await action(opened) };
  } catch (error) {
    // Don't retry if the storage is full, because a new connection wouldn't help.
    if (!mayRetry || (error as Error | null)?.name === 'QuotaExceededError') return undefined;
    opened.close();
    // Another action that failed at the same time may have reopened it already.
    if (database === opening) forget();
    return attempt(action, false);
  }
}

/**
 * Sends requests in a transaction of their own, and ends it at once. `send` must make them all before its first `await`.
 * If the user leaves the page while a transaction is open, Safari freezes both, and later pages in that tab wait for ever.
 */
async function transact<Mode extends 'readonly' | 'readwrite', T>(
  opened: IDBPDatabase<Schema>,
  mode: Mode,
  send: (store: IDBPObjectStore<Schema, ['values'], 'values', Mode>) => Promise<T>,
) {
  const transaction = opened.transaction('values', mode);
  // `commit` throws if the transaction has been aborted. iOS before 15 doesn't have it.
  const commit = async () => transaction.commit?.();
  const [result] = await Promise.all([send(transaction.store), commit(), mode === 'readwrite' && transaction.done]);
  return result;
}

/** Deeply unwraps Vue's reactive proxies, which IndexedDB cannot clone. */
function plain<T>(value: T): T {
  const raw = isProxy(value) ? toRaw(value) : value;
  if (Array.isArray(raw)) return raw.map(plain) as T;
  if (raw && Object.getPrototypeOf(raw) === Object.prototype) {
    return Object.fromEntries(Object.entries(raw).map(([key, one]) => [key, plain(one)])) as T;
  }
  return raw;
}

/** Returns the range of all keys with this prefix. */
const below = (...start: string[]) => IDBKeyRange.bound(start, [...start, []]);
const isBelow = (place: Place, start: string[]) => start.every((part, index) => place[index] === part);

async function read(place: Place) {
  const waiting = unsaved.get(String(place));
  if (waiting) return waiting.value;
  return (await attempt((opened) => transact(opened, 'readonly', (store) => store.get(place))))?.result;
}

/** Resolves with true if the value was saved to the database, false if it is only in memory. */
async function write(place: Place, value: unknown) {
  const entry = { place, value: plain(value) };
  written.set(String(place), ++writes);
  unsaved.set(String(place), entry);
  const isLatest = () => unsaved.get(String(place)) === entry;
  const saved = await attempt(async (opened) => {
    if (isLatest()) await transact(opened, 'readwrite', (store) => store.put(entry.value, place));
  });
  if (saved && isLatest()) unsaved.delete(String(place));
  return saved !== undefined;
}

/** Deletes one value, or all whose place begins with `start`. */
async function erase(...start: Place | [name: string]) {
  for (const [key, { place }] of unsaved) if (isBelow(place, start)) unsaved.delete(key);
  const before = writes;
  const isOlder = (place: Place) => (written.get(String(place)) ?? 0) <= before;
  await attempt(async (opened) => {
    // Look up only the keys of several values, because another tab could write a value between look-up and deletion.
    const places =
      start.length === 3 ? [start] : await transact(opened, 'readonly', (store) => store.getAllKeys(below(...start)));
    await transact(opened, 'readwrite', (store) =>
      Promise.all(places.filter(isOlder).map((place) => store.delete(place))),
    );
  });
}

async function list(...start: string[]) {
  const saved = await attempt(async (opened) => {
    const [places, values] = await transact(opened, 'readonly', (store) =>
      Promise.all([store.getAllKeys(below(...start)), store.getAll(below(...start))]),
    );
    return places.map((place, index) => [String(place), { place, value: values[index] }] as const);
  });
  const waiting = [...unsaved].filter(([, { place }]) => isBelow(place, start));
  return [...new Map([...(saved?.result ?? []), ...waiting]).values()].map(
    ({ place, value }) => [place[2], value] as const,
  );
}

export interface AccountStore<T> {
  get: (key: string | number) => Promise<T | undefined>;
  /** Resolves with false if the value could not be saved; it then stays in memory until the page is reloaded. */
  set: (key: string | number, value: T) => Promise<boolean>;
  remove: (key: string | number) => Promise<void>;
  entries: () => Promise<(readonly [key: string, value: T])[]>;
}

/**
 * Creates a named IndexedDB store for large data, such as draft answers, messages and caches. Values may contain files.
 * Values belong to the signed-in account; `of(uid)` gives access to those of a specific account.
 * With `isCache` the store is emptied on sign-out. Otherwise its values are kept.
 */
export function deviceStore<T>(
  name: string,
  { isCache = false } = {},
): AccountStore<T> & { of: (uid: string) => AccountStore<T> } {
  if (isCache) serviceManager.addService({ clearCache: () => void erase(name) });
  const storeOf = (uid: () => string): AccountStore<T> => ({
    get: (key) => read([name, uid(), String(key)]) as Promise<T | undefined>,
    set: (key, value) => write([name, uid(), String(key)], value),
    remove: (key) => erase(name, uid(), String(key)),
    entries: () => list(name, uid()) as Promise<(readonly [string, T])[]>,
  });
  return { ...storeOf(currentAccountID), of: (uid) => storeOf(() => uid) };
}
