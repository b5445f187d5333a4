import { ref } from 'vue';
import type { ID } from '@/core/requests';
import { getServiceStatus } from './api';

/** Whether a textbook course is paid: 0 never bought, 1 valid, 2 expired; absent while nobody knows. */
export function useMembership(teachCourseID?: ID) {
  const status = ref<number>();
  let asked: Promise<number> | undefined;

  /** Waits for the answer; one that failed is asked for again. */
  function known() {
    const asking = asked ??= getServiceStatus(teachCourseID);
    asking.then((found) => {
      if (asking === asked) status.value = found;
    }, () => {
      if (asking === asked) asked = undefined;
    });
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
