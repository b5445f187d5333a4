import { shallowRef, type ShallowRef } from 'vue';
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
