import { ref } from 'vue';
import { loadOnce } from '@/core/loadOnce';

/**
 * Holds the `ServiceStatus` that `load` requests, undefined while unknown. It is requested at once, so that a member's tap on
 * paid content needn't wait. While a request runs, `refresh` waits for it instead of sending another.
 */
export function useServiceStatus(load: () => Promise<number | undefined>) {
  const status = ref<number>();
  const ask = loadOnce(async () => {
    status.value = await load();
  });
  const refresh = () => ask().finally(ask.forget);
  refresh().catch(() => {});
  return { status, refresh };
}
