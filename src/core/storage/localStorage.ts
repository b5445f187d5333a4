import { useAppProfile } from '../profile';

/** In-memory fallback for values that could not be saved (storage full or blocked). Lost on reload. */
const unsaved = new Map<string, string>();

function attempt<T>(action: (store: Storage) => T): T | undefined {
  try {
    return action(window.localStorage);
  } catch {
    return undefined;
  }
}

const read = (key: string) => unsaved.get(key) ?? attempt((store) => store.getItem(key)) ?? '';

function write(key: string, text: string) {
  unsaved.set(key, text);
  attempt((store) => {
    store.setItem(key, text);
    unsaved.delete(key);
  });
  return !unsaved.has(key);
}

function erase(key: string) {
  unsaved.delete(key);
  attempt((store) => store.removeItem(key));
}

const own = (key: string) => useAppProfile().storagePrefix + key;

/**
 * Wrapper around the browser's local storage, for small strings and JSON values. A
 * sub-app's keys get a prefix, because our five apps may share one origin.
 */
export const localStorage = {
  get(key: string, fallback = ''): string {
    return read(own(key)) || fallback;
  },

  /** The stored JSON; an empty object when there is none or it cannot be read. */
  getObject<T extends object = Record<string, unknown>>(key: string): Partial<T> {
    try {
      return JSON.parse(read(own(key)) || '{}') ?? {};
    } catch {
      return {};
    }
  },

  /** Returns false if the value could not be saved and will be lost on reload. */
  set(key: string, value: string | number | object | null): boolean {
    if (typeof value === 'string' || typeof value === 'number') return write(own(key), String(value));
    if (typeof value === 'object') return write(own(key), JSON.stringify(value));
    console.warn(`localStorage: "${key}" takes texts, numbers and objects, not ${typeof value}`);
    return false;
  },

  remove(key: string) {
    erase(own(key));
  },

  /** Removes entries of another of our apps: all keys that begin with `start` and end with `end`. This app's key prefix isn't added. */
  removeForeign(start: string, end: string) {
    for (const key of attempt(Object.keys) ?? []) if (key.startsWith(start) && key.endsWith(end)) erase(key);
  },
};

/** Texts that belong to this browser tab and survive a reload. Does nothing if storage is blocked. */
export const tabStorage = {
  get: (key: string) => attempt(() => window.sessionStorage.getItem(own(key))),
  set: (key: string, text: string) => attempt(() => window.sessionStorage.setItem(own(key), text)),
};
