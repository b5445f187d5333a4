import { ref } from 'vue';
import { link, useScreenNavigation } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { untilSignOut } from '@/core/storage';
import { useLeaveGuard } from '@/ui/frame/useLeaveGuard';
import { bindInstrument } from './api';

/** The QR code of the scanning device that this phone has just signed in. */
export const signedInInstrument = untilSignOut<string>();

/**
 * Returns `bind`, which tells the signed-in scanning device which class or exam to scan for. If the device's QR
 * code is missing, as after a page reload, the teacher is sent back to scan it again.
 */
export function useBinding(type: number, steps = 1) {
  const screenNavigation = useScreenNavigation();
  const qrcode = signedInInstrument.value;
  const isBound = ref(false);
  const leave = useLeaveGuard(() => Boolean(qrcode) && !isBound.value, {
    body: '是否退出pc智能拍改？',
    leave: '退出',
    stay: '取消',
  });

  if (!qrcode) void screenNavigation.replaceScreen(link('main.authorizeLogin'));

  async function bind(objectID: ID) {
    await bindInstrument(qrcode, type, objectID);
    isBound.value = true;
    await screenNavigation.back(steps);
  }
  return { bind, leave };
}
