import { useProfile } from '../profile';

const store = window.localStorage;

const own = (key: string) => useProfile().storagePrefix + key;

/**
 * Small texts and JSON values in the browser's storage. The five apps may share
 * one origin, so a sub-app's keys carry its prefix; `clear` spares the others'.
 */
export const localStorage = {
  get(key: string, fallback = ''): string {
    return store.getItem(own(key)) || fallback;
  },

  /** The stored JSON; an empty object when there is none or it cannot be read. */
  getObject<T extends object = Record<string, any>>(key: string): Partial<T> {
    try {
      return JSON.parse(store.getItem(own(key)) || '{}') ?? {};
    } catch {
      return {};
    }
  },

  set(key: string, value: string | number | object | null) {
    if (typeof value === 'string' || typeof value === 'number') store.setItem(own(key), String(value));
    else if (typeof value === 'object') store.setItem(own(key), JSON.stringify(value));
    else console.warn(`localStorage: "${key}" takes texts, numbers and objects, not ${typeof value}`);
  },

  remove(key: string) {
    store.removeItem(own(key));
  },

  clear() {
    const { storagePrefix } = useProfile();
    for (const key of Object.keys(store)) {
      if (storagePrefix ? key.startsWith(storagePrefix) : !/^(pluvo|dremo|svapp|zor):/.test(key)) store.removeItem(key);
    }
  },
};
