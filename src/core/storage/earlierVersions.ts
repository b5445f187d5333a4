import { appConf } from '../config/appConf';
import { hasNative } from '../native/channel';
import { useProfile } from '../profile';

function parsed(text: string | null) {
  try {
    return JSON.parse(text ?? 'null') ?? undefined;
  } catch {
    return undefined;
  }
}

/** Keeps a value for everybody, unless there is a newer one. */
function keep(name: string, value: unknown) {
  if (value && window.localStorage.getItem(name) === null) window.localStorage.setItem(name, JSON.stringify(value));
}

/**
 * Who was signed in, and had agreed to the terms, before an update is so after it. The
 * earliest versions kept that in a document store, and a sub-app that is installed by
 * itself in keys without its prefix. What was kept goes only once it has been taken over.
 */
export function takeOverEarlierAccount() {
  const { storagePrefix } = useProfile();
  // Where several apps share the storage, keys without a prefix are another one's.
  const isAlone = hasNative() && appConf.packageType !== 2;
  if (storagePrefix && !isAlone) return;
  const set = `${appConf.dataDBName}-appDB`;
  try {
    const store = window.localStorage;
    const collections: { name: string; data?: Record<string, unknown>[] }[] | undefined = parsed(store.getItem(set))?.collections;
    const values = collections?.find(({ name }) => name === 'commonKeyValue')?.data?.[0] ?? {};
    const own = storagePrefix ? { user: parsed(store.getItem('user')), disclaimersAgree: parsed(store.getItem('isAgree')) } : {};
    for (const key of ['user', 'disclaimersAgree', 'lastDeviceLogin'] as const) {
      keep(`${storagePrefix}${set}.${key}`, values[key] || own[key as keyof typeof own]);
    }
    if (collections) store.removeItem(set);
    if (storagePrefix) ['user', 'isAgree'].forEach((key) => store.removeItem(key));
  } catch (error) {
    // The storage is full or blocked: the next start tries again.
    console.warn(error);
  }
}
