import { callNative, hasNative } from '@/core/native/channel';

const service = 'ScannerPlugin';

/** Reads QR codes. */
export const scannerPlugin = {
  isThere: () => hasNative(service),
  /** Opens the QR scanner. If `status` is 0, `text` is the code's content. Status 1 means that the user cancelled. */
  async scan(params: unknown[] = []) {
    const result = await callNative<{ status: number; text?: string }>(service, 'scan', params);
    return { ...result, cancelled: result.status === 1 };
  },
};
