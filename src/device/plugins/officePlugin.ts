import { isAndroid } from '@/core/native/environment';
import { call, hasNative } from '@/core/native/channel';

const service = 'OfficePlugin';

/** The native document reader. */
export const officePlugin = {
  canOpen: async () => isAndroid() && hasNative(service)
    && (await call<{ status: number }>(service, 'canOpen').catch(() => ({ status: 1 }))).status === 0,
  /** Opens a document in the reader. Resolves when the user closes the reader. */
  openOffice: (document: { url: string; title: string }) => call<void>(service, 'openOffice', [document]),
};
