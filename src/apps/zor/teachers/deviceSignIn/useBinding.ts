import { ref } from 'vue';
import { useParams, useWayOn } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { useLeaveGuard } from '@/ui/frame/useLeaveGuard';
import { bindInstrument } from './api';

/** The instrument is signed in, and waits to be told whose sheets it scans. */
export function useBinding(type: number, { steps = 1, asksBeforeLeaving = true } = {}) {
  const { qrcode } = useParams<'qrcode'>();
  const wayOn = useWayOn();
  const isBound = ref(false);
  const leave = useLeaveGuard(() => asksBeforeLeaving && !isBound.value, { body: '是否退出pc智能拍改？', leave: '退出', stay: '取消' });

  async function bind(objectID: ID) {
    await bindInstrument(qrcode, type, objectID);
    isBound.value = true;
    await wayOn.back(steps);
  }
  return { qrcode, bind, leave };
}
