import { effectScope, ref, watch, type EffectScope, type Ref } from 'vue';
import { appConf } from '../config/appConf';
import { useAppProfile } from '../profile';
import { localStorage } from './localStorage';

/**
 * Key prefix of the values that all accounts on the device share. `ofAccount` is the prefix of one account's values.
 * Each value has its own storage entry, so that a change doesn't rewrite the others.
 */
const common = () => `${appConf.dataDBName}-appDB`;
const ofAccount = (uid: string) => `${appConf.dataDBName}-userDB-${uid}`;

function read(set: string, key: string) {
  try {
    return JSON.parse(localStorage.get(`${set}.${key}`, 'null')) ?? undefined;
  } catch {
    return undefined;
  }
}

function write(set: string, key: string, value: unknown) {
  if (value === undefined) localStorage.remove(`${set}.${key}`);
  else localStorage.set(`${set}.${key}`, JSON.stringify(value));
}

/** Cache of the account's values that have been accessed; each is saved automatically when it changes. */
let values = new Map<string, Ref>();
let saving: EffectScope | undefined;
const account = ref('');

function valueOf(key: string): Ref {
  const uid = account.value;
  const known = values.get(key);
  if (known) return known;
  const value = ref(uid ? read(ofAccount(uid), key) : undefined);
  values.set(key, value);
  saving?.run(() => watch(value, () => write(ofAccount(uid), key, value.value), { deep: true }));
  return value;
}

function open(uid: string) {
  if (account.value) for (const [key, { value }] of values) write(ofAccount(account.value), key, value);
  saving?.stop();
  values = new Map();
  saving = uid ? effectScope(true) : undefined;
  account.value = uid;
}

/** Returns the uid of the account whose values are open, or '' if signed out. */
export const currentAccountID = () => account.value;

/** Reads a stored value. Returns `fallback` if the value is missing or falsy (0, '', false). */
interface Getter {
  <T = unknown>(key: string): T | undefined;
  <T>(key: string, fallback: T): T;
}

const getKey: Getter = (key: string, fallback?: unknown) => read(common(), key) || fallback;
const getUserKey: Getter = (key: string, fallback?: unknown) => valueOf(key).value || fallback;

export const lokiService = {
  getKey,

  /**
   * Calls `listener` when another page of this app changes the shared value `key`. A page that the browser had
   * frozen misses changes, so `listener` is also called, with `wasFrozen`, when the user goes back to it.
   */
  onOtherPage<T>(key: string, listener: (value?: T, wasFrozen?: boolean) => void) {
    const name = `${useAppProfile().storagePrefix}${common()}.${key}`;
    window.addEventListener(
      'storage',
      (event) => event.key === name && listener(JSON.parse(event.newValue || 'null') ?? undefined),
    );
    window.addEventListener('pageshow', (event) => event.persisted && listener(getKey<T>(key), true));
  },

  setKey: (key: string, value: unknown) => write(common(), key, value),

  /** Opens an account's values, closing those of the previous account. */
  loadUserDB(uid: string | number) {
    if (account.value !== String(uid)) open(String(uid));
  },

  closeUserDB: () => open(''),

  getUserKey,

  setUserKey(key: string, value: unknown) {
    valueOf(key).value = value;
  },
};
