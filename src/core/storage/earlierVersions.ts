import { appConf } from '../config/appConf';
import { hasNative } from '../native/channel';
import { useAppProfile } from '../profile';

function parsed(text: string | null) {
  try {
    return JSON.parse(text ?? 'null') ?? undefined;
  } catch {
    return undefined;
  }
}

/** Stores a migrated value, unless the key already has one. */
function keep(name: string, value: unknown) {
  if (value && window.localStorage.getItem(name) === null) window.localStorage.setItem(name, JSON.stringify(value));
}

/**
 * Migrates the signed-in account and its consent to the terms from the storage formats of
 * earlier app versions, so that an update doesn't sign the user out.
 * There are two old formats: one JSON database with `collections`, and (in standalone sub-apps) keys without a prefix.
 * The old data is deleted only after it has been copied.
 */
export function takeOverEarlierAccount() {
  const { storagePrefix } = useAppProfile();
  // A sub-app migrates only if it is a native app of its own. Otherwise it shares its
  // storage, and keys without a prefix belong to another of our apps.
  const isAlone = hasNative() && appConf.packageType !== 2;
  if (storagePrefix && !isAlone) return;
  const set = `${appConf.dataDBName}-appDB`;
  try {
    const store = window.localStorage;
    const collections: { name: string; data?: Record<string, unknown>[] }[] | undefined = parsed(
      store.getItem(set),
    )?.collections;
    const values = collections?.find(({ name }) => name === 'commonKeyValue')?.data?.[0] ?? {};
    const own = storagePrefix
      ? { user: parsed(store.getItem('user')), disclaimersAgree: parsed(store.getItem('isAgree')) }
      : {};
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
