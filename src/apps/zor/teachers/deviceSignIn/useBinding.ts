import { ref } from 'vue';
import { link, useWayOn } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';
import { useLeaveGuard } from '@/ui/frame/useLeaveGuard';
import { bindInstrument } from './api';

/** The code of the instrument that this phone has scanned and signed in. */
export const signedInInstrument = handOver<string>();

/** The instrument is signed in, and waits to be told whose sheets it scans. After a reload it is scanned anew. */
export function useBinding(type: number, { steps = 1, asksBeforeLeaving = true } = {}) {
  const wayOn = useWayOn();
  const qrcode = signedInInstrument.value;
  const isBound = ref(false);
  const leave = useLeaveGuard(() => asksBeforeLeaving && Boolean(qrcode) && !isBound.value, { body: '是否退出pc智能拍改？', leave: '退出', stay: '取消' });

  if (!qrcode) void wayOn.giveWay(link('main.authorizeLogin'));

  async function bind(objectID: ID) {
    await bindInstrument(qrcode, type, objectID);
    isBound.value = true;
    await wayOn.back(steps);
  }
  return { bind, leave };
}
