import { ref } from 'vue';

/**
 * Holds the `ServiceStatus` that `load` requests, undefined while unknown. It is requested at once, so that a member's tap on
 * paid content needn't wait.
 */
export function useServiceStatus(load: () => Promise<number | undefined>) {
  const status = ref<number>();
  async function refresh() {
    status.value = await load();
  }
  refresh().catch(() => {});
  return { status, refresh };
}
