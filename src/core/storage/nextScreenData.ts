import { shallowRef, type ShallowRef } from 'vue';
import { lokiService } from './lokiService';
import { serviceManager } from './serviceManager';

/**
 * Returns a ref through which one screen passes data to the next, for data that is
 * too large for a URL. Declare it in the receiving feature:
 * `export const scannedAccount = nextScreenData<Account>();`
 * The value is undefined initially, after a restart and after a sign-out.
 */
export function nextScreenData<T>(): ShallowRef<T | undefined> {
  const value = shallowRef<T>();
  serviceManager.addService({
    clearCache() {
      value.value = undefined;
    },
  });
  return value;
}

/** Like `nextScreenData`, but survives a page reload, which phones may do on their own. `name` is the storage key. */
export function storedNextScreenData<T>(name: string): Pick<ShallowRef<T | undefined>, 'value'> {
  const latest = nextScreenData<T>();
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
