import { shallowRef, type ShallowRef } from 'vue';
import { lokiService } from './lokiService';
import { serviceManager } from './serviceManager';

/**
 * What one screen hands to the next when it is too much for an address. Name it in
 * the feature that receives it: `export const scannedAccount = handOver<Account>();`
 * It is empty at first, after a new start of the app and after a sign-out.
 */
export function handOver<T>(): ShallowRef<T | undefined> {
  const value = shallowRef<T>();
  serviceManager.addService({
    clearCache() {
      value.value = undefined;
    },
  });
  return value;
}

/** As `handOver`, and still there when the page was loaded anew, as phones do by themselves. `name` is its place on the device. */
export function keptHandOver<T>(name: string): Pick<ShallowRef<T | undefined>, 'value'> {
  const latest = handOver<T>();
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
