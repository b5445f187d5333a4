import { effectScope, ref, watch, type EffectScope, type Ref } from 'vue';
import { appConf } from '../config/appConf';
import { useProfile } from '../profile';
import { localStorage } from './localStorage';

/**
 * Two sets of values kept on the device: one for everybody, one for the signed-in
 * account. Each value has an entry of its own, so that a change writes no other.
 */
const common = () => `${appConf.dataDBName}-appDB`;
const ofAccount = (uid: string) => `${appConf.dataDBName}-userDB-${uid}`;

/** Versions before 2.6 kept a set as one text. */
function splitOldText(set: string) {
  const old = localStorage.getObject(set);
  const values = Object.entries(old);
  // Still earlier ones had a document store, which `takeOverEarlierAccount` reads.
  if (!values.length || 'collections' in old) return;
  // Gone first: a full storage has no room for both.
  localStorage.remove(set);
  for (const [key, value] of values) write(set, key, value);
}

function read(set: string, key: string) {
  splitOldText(set);
  try {
    return JSON.parse(localStorage.get(`${set}.${key}`, 'null')) ?? undefined;
  } catch {
    return undefined;
  }
}

function write(set: string, key: string, value: unknown) {
  splitOldText(set);
  if (value === undefined) localStorage.remove(`${set}.${key}`);
  else localStorage.set(`${set}.${key}`, JSON.stringify(value));
}

/** The account's values that have been asked for; each is saved by itself after a change. */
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

/** The uid of the account whose values are open; empty while nobody is signed in. */
export const currentAccount = () => account.value;

/** Reads a value. The result can be undefined unless there is a fallback, which also replaces 0, '' and false. */
interface Getter {
  <T = unknown>(key: string): T | undefined;
  <T>(key: string, fallback: T): T;
}

const getKey: Getter = (key: string, fallback?: unknown) => read(common(), key) || fallback;
const getUserKey: Getter = (key: string, fallback?: unknown) => valueOf(key).value || fallback;

export const lokiService = {
  getKey,

  /** Hears of what another page of this app sets for everybody. */
  onOtherPage<T>(key: string, listener: (value?: T) => void) {
    const name = `${useProfile().storagePrefix}${common()}.${key}`;
    window.addEventListener('storage', (event) => event.key === name && listener(JSON.parse(event.newValue || 'null') ?? undefined));
  },

  setKey: (key: string, value: unknown) => write(common(), key, value),

  /** Opens the account's values; those of an earlier one are out of reach from here on. */
  loadUserDB(uid: string | number) {
    if (account.value !== String(uid)) open(String(uid));
  },

  closeUserDB: () => open(''),

  getUserKey,

  setUserKey(key: string, value: unknown) {
    valueOf(key).value = value;
  },
};
