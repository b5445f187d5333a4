import { ref } from 'vue';
import type { ID } from '@/core/requests';
import { getServiceStatus } from './api';

/** Tracks a textbook course's `ServiceStatus`, undefined while unknown. */
export function useMembership(teachCourseID?: ID) {
  const status = ref<number>();
  let asked: Promise<number> | undefined;

  /** Resolves with the status. The request is cached, and repeated on the next call if it failed. */
  function known() {
    const asking = (asked ??= getServiceStatus(teachCourseID));
    asking.then(
      (found) => {
        if (asking === asked) status.value = found;
      },
      () => {
        if (asking === asked) asked = undefined;
      },
    );
    return asking;
  }

  function refresh() {
    asked = undefined;
    known().catch(() => {});
  }

  refresh();
  return { status, known, refresh };
}
export type Membership = ReturnType<typeof useMembership>;
