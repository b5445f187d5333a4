import { shallowRef, type ShallowRef } from 'vue';
import { lokiService } from './lokiService';
import { serviceManager } from './serviceManager';

/**
 * Returns a ref that is emptied on sign-out; a restart of the app empties it, too. `end` gets the value first,
 * to clean up what it holds. Such a ref can also pass data that is too large for a URL to the next screen:
 * `export const scannedAccount = untilSignOut<Account>();`
 */
export function untilSignOut<T>(end?: (value: T) => void): ShallowRef<T | undefined> {
  const value = shallowRef<T>();
  serviceManager.addService({
    clearCache() {
      if (value.value !== undefined) end?.(value.value);
      value.value = undefined;
    },
  });
  return value;
}

/** Passes data to the next screen like `untilSignOut`, but survives a page reload, which phones may do on their own. `name` is the storage key. */
export function storedNextScreenData<T>(name: string): Pick<ShallowRef<T | undefined>, 'value'> {
  const latest = untilSignOut<T>();
  return {
    get value() {
      return latest.value ?? lokiService.getUserKey<T>(name);
    },
    set value(next) {
      latest.value = next;
      lokiService.setUserKey(name, next);
    },
  };
}
