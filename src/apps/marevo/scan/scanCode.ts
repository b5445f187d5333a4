import { hasNative } from '@/core/native/channel';
import { isWeiXin } from '@/core/native/environment';
import { showFailure } from '@/core/requests';
import { $camera } from '@/device/camera';
import { openBindingCode, openCode } from './openCode';
import { scanInWeChat } from './weChatScanner';

/** Scans a QR code and opens what it refers to. With `bindingOnly`, the native app accepts only QR codes for binding an account. */
export async function scanCode({ bindingOnly = false } = {}) {
  const isPhone = hasNative();
  try {
    const text = !isPhone && isWeiXin() ? await scanInWeChat() : await $camera.scan('用于扫码关联孩子');
    if (text) await (isPhone && bindingOnly ? openBindingCode : openCode)(text);
  } catch (error) {
    showFailure(error);
  }
}
