import { call, hasNative } from '@/core/native/channel';

const service = 'ScannerPlugin';

/** Reads QR codes. */
export const scannerPlugin = {
  isThere: () => hasNative(service),
  /** Status 0: `text` is the code's content; 1: the user cancelled. */
  async scan(params: unknown[] = []) {
    const result = await call<{ status: number; text?: string }>(service, 'scan', params);
    return { ...result, cancelled: result.status === 1 };
  },
};
